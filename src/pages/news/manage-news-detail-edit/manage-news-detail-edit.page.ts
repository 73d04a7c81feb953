import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { TextField } from '@app/components/controls/form-field/text-field';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { shownMedia } from '@app/domain/news/media';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { NewsMedia } from '../news-media';

interface BodyField {
  name: 'body' | 'body1' | 'body2';
  label: string;
  missing: string;
}

/** The texts of a post, by its layout. */
const FIELDS: Partial<Record<number, BodyField[]>> = {
  1: [{ name: 'body', label: 'common.body', missing: 'news.bodyRequired' }],
  2: [
    {
      name: 'body',
      label: 'supervisor.messageDetail.Purpose',
      missing: 'supervisor.messageEdit.Purposeisrequired',
    },
    {
      name: 'body1',
      label: 'supervisor.messageDetail.Action',
      missing: 'supervisor.messageEdit.Actionisrequired',
    },
    {
      name: 'body2',
      label: 'supervisor.messageDetail.SupportingInformation',
      missing: 'supervisor.messageEdit.Supportingisrequired',
    },
  ],
};

/** Corrects the texts of a post. Its pictures are only shown. */
@Component({
  selector: 'app-manage-news-detail-edit',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    NewsMedia,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './manage-news-detail-edit.page.html',
})
export class ManageNewsDetailEditPage {
  private readonly news = inject(NewsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('manage-news-detail-edit');

  protected readonly post = this.page.parameters.requestDetailData;
  protected readonly fields = FIELDS[Number(this.post.messageLayout)] ?? [];
  protected readonly media = shownMedia(this.post);
  private readonly before = { ...this.post };
  protected readonly goBack = askBeforeBack(() =>
    (['subject', 'body', 'body1', 'body2'] as const).some(
      (name) => this.post[name] !== this.before[name],
    ),
  );

  protected readonly save = async (): Promise<void> => {
    const { ok, reply } = await this.portal.call(() =>
      this.news.saveMessageForEdit({ ...this.post, credential: requestCredential() }),
    );
    if (!ok) return;
    this.uiTool.toast('supervisor.messageEdit.SaveSuccessfully');
    await this.page.answer(reply);
  };
}
