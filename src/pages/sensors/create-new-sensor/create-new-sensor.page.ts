/*
 * Gathers the data of one sensor and sends it to the portal. The state lies in three places: the
 * data signal for most fields, the drafts for attachments and the lookup for a typed serial
 * number. The method outgoing() joins them into one record, which the store change, the
 * replacement, the lookup and the save all use. Saving first waits for open reads and lookups,
 * then merges if a sensor is being edited, and then sends.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { SENSOR_RULES } from '@app/domain/sensors/sensor-merge';
import type { SensorEditData, SensorRecord } from '@app/domain/sensors/sensor';
import {
  isActive,
  isDepartmentFixed,
  isStoreFixed,
  MIN_LEVEL_FOR_TEST_MODE,
  withOnePrimary,
} from '@app/domain/sensors/sensor-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { editedRecord } from '@app/providers/portal/meanwhile';
import { Portal } from '@app/providers/portal/portal';
import { SensorService } from '@app/providers/sensors/sensor.service';
import { Sheets } from '@app/providers/ui/sheets';
import { AttachmentDrafts } from './attachment-drafts';
import { AttachmentList } from './attachment-list';
import { ReplaceSheet } from './replace.sheet';
import { SerialField } from './serial-field';
import { SerialLookup } from './serial-lookup';
import { SerialVerdict } from './serial-verdict';

/** Adds a sensor or edits one. Only the portal knows what is required, so the form checks nothing. */
@Component({
  selector: 'app-create-new-sensor',
  imports: [
    AppForm,
    AttachmentList,
    CheckField,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    SerialField,
    SerialVerdict,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './create-new-sensor.page.html',
})
export class CreateNewSensorPage {
  private readonly forms = inject(Forms);
  private readonly portal = inject(Portal);
  private readonly sensorService = inject(SensorService);
  private readonly sheets = inject(Sheets);

  private readonly page = currentPage('create-new-sensor');
  protected readonly fromEdit = !!this.page.parameters.fromEdit;
  /**
   * Starts as the very object from the parameters. goBack compares the two by identity, so data
   * must be replaced and never changed in place.
   */
  protected readonly data = signal(this.page.parameters.sensorData);
  /**
   * Reads data, so it has to stay below it: field initializers run from top to bottom.
   */
  protected readonly attachments = new AttachmentDrafts(this.data().attachmentList ?? []);
  /** A copy, since the page changes attachments in place. */
  private readonly edited = editedRecord(SENSOR_RULES, structuredClone(this.data()), () => {
    const slots = { paramLong1: this.data().curSensor?.deviceId };
    return this.sensorService.enterEditSensor(requestCredential(slots));
  });
  /**
   * Passed as a function, so each check sends the record as it is then. It also must not run
   * before this field is set, since outgoing() reads the lookup itself.
   */
  protected readonly lookup: SerialLookup = new SerialLookup(() => this.outgoing());

  /**
   * The typed number counts only when adding, because it then lives in the lookup and does not
   * touch data. When editing, outgoing() takes the number from data, which the first comparison
   * covers.
   */
  protected readonly goBack = askBeforeBack(
    () =>
      this.data() !== this.page.parameters.sensorData ||
      this.attachments.isChanged() ||
      (!this.fromEdit && this.lookup.serial() !== (this.data().curSensor?.serialNumber ?? '')),
  );
  protected readonly hasTestMode = serverLevel() >= MIN_LEVEL_FOR_TEST_MODE;
  protected readonly maySetTestMode = hasPermission('TEST_SENSORS_MANAGE');
  protected readonly isActive = isActive;
  protected readonly isDepartmentFixed = isDepartmentFixed;
  protected readonly isStoreFixed = isStoreFixed;

  constructor() {
    // Fills the field with a number that is already known, which also keeps goBack from seeing a
    // difference at the start.
    this.lookup.typed.set(this.data().curSensor?.serialNumber ?? '');
  }

  protected change(change: Partial<SensorEditData>): void {
    // Makes a new object each time, which notifies the signal and marks the form as changed.
    // Entering the old value again does not undo that, since identity is compared.
    this.data.update((data) => ({ ...data, ...change }));
  }

  protected changeSensor(change: Partial<SensorRecord>): void {
    // Merges one level deep and works without a curSensor too, as spreading undefined adds
    // nothing.
    this.change({ curSensor: { ...this.data().curSensor, ...change } });
  }

  /** Without its departments the store is taken back: it would be saved with a department of the previous one. */
  protected async takeStore(selectedStoreId: SensorEditData['selectedStoreId']): Promise<void> {
    // The new store is set before the call because outgoing() has to carry it. Going from store 3
    // to store 7, the request holds 7, and a failed call puts 3 back.
    const before = this.data().selectedStoreId;
    this.change({ selectedStoreId });
    const { ok, reply } = await this.portal.call(() =>
      this.sensorService.getDeptToListByStore(this.outgoing()),
    );
    // A reply without a department clears the one selected for the previous store.
    if (ok) this.change({ deptList: reply.deptList, selectedDeptId: reply.selectedDeptId ?? null });
    else this.change({ selectedStoreId: before });
  }

  protected async replace(): Promise<void> {
    const serialNumber = await this.sheets.open(ReplaceSheet, { sensorData: this.outgoing() });
    // A sheet closed without a number changes nothing. Otherwise the number goes into data, from
    // where outgoing() takes it when editing.
    if (serialNumber) this.changeSensor({ serialNumber });
  }

  protected async save(): Promise<void> {
    // This has to finish before outgoing() is read. Otherwise a photo could be sent with a name
    // but no content, or a serial number without its verdict.
    await this.portal.call(() => Promise.all([this.attachments.settled(), this.lookup.settled()]));
    // Only an edited sensor has a stored record to merge with. If the merge yields nothing, the
    // save ends here and the form stays as it is.
    const sensor = this.fromEdit ? await this.edited.merge(this.outgoing()) : this.outgoing();
    if (!sensor) return;
    // The credential and the primary photo are settled when the request runs, not when save
    // begins.
    const request = () => {
      const attachmentList = withOnePrimary(sensor.attachmentList ?? []);
      const credential = requestCredential();
      return this.sensorService.saveSensor(
        { ...sensor, attachmentList, credential, canEdit: true },
        this.fromEdit ? { effect: 'set' } : {},
      );
    };
    await this.forms.send(request, 'task.toastSubmitSuccess');
  }

  /** The record with all that was entered so far. */
  private outgoing(): SensorEditData {
    const data = this.data();
    const serial = {
      curSensor: { ...data.curSensor, serialNumber: this.lookup.serial() },
      serialNumberRight: this.lookup.isRight(),
    };
    // Later entries win over data. When adding, a typed ' KS-801 ' goes out as 'KS-801' with its
    // verdict; when editing, the spread of false adds nothing and the number in data stays. The
    // list is a new array, but its entries are still those of the drafts.
    return {
      ...data,
      ...(!this.fromEdit && serial),
      activeSelected: isActive(data),
      attachmentList: [...this.attachments.list()],
      base64Image: this.attachments.singlePhoto ?? data.base64Image,
      credential: requestCredential(),
    };
  }
}
