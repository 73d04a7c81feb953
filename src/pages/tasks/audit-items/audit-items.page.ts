/*
 * Lists the audit items from the page's parameters and narrows them by name as the user types. The
 * items stay as they were passed in; only the typed text and the end of the page transition change
 * the state here. An item is marked as current when its id matches the nodeDetailsId parameter.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { star, starOutline } from 'ionicons/icons';
import { isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { SearchField } from '@app/components/controls/search-field/search-field';
import type { AuditItem } from '@app/domain/tasks/task-data';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { afterEntering } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';

/**
 * Partial makes the lookup return undefined for other values, so callers have to allow for an item
 * without a star.
 */
const STARS: Partial<Record<string, string>> = { 0: 'star-outline', 1: 'star' };

/** The items of an audit, each with its own answers. The user selects the one to work on. */
@Component({
  selector: 'app-audit-items',
  imports: [CommonHeader, IonContent, PageHeader, IonIcon, SearchField, TranslatePipe],
  templateUrl: './audit-items.page.html',
})
export class AuditItemsPage {
  protected readonly page = currentPage('audit-items');
  private readonly parameters = this.page.parameters;
  /** True during the page transition. A tap in that time was meant for the previous page. */
  protected readonly isEntering = signal(true);
  protected readonly typed = signal('');
  /**
   * Computed again when the typed text changes. The test is built once per text and then applied
   * to each name.
   */
  protected readonly shown = computed(() => {
    const isFound = searchTest(this.typed());
    return this.parameters.auditItems.filter(({ name }) => isFound(name));
  });

  constructor() {
    addIcons({ star, starOutline });
    afterEntering(() => this.isEntering.set(false));
  }

  protected isCurrent({ id }: AuditItem): boolean {
    return isSameValue(id, this.parameters.nodeDetailsId);
  }

  /**
   * The description serves as the key: 1 and "1" both give "star", 0 gives "star-outline", and a
   * missing description gives undefined.
   */
  protected starOf({ description }: AuditItem): string | undefined {
    return STARS[String(description)];
  }
}
