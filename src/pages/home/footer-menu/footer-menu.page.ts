import { Component, inject } from '@angular/core';
import { FooterMenuUiService } from '@app/components/shell/footer-bar/footer-menu-ui.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';

/** An address for the places under More: it leads home, where they are listed. */
@Component({ selector: 'app-footer-menu', template: '' })
export class FooterMenuPage {
  private readonly footerMenuUi = inject(FooterMenuUiService);

  constructor() {
    whileShown(() => void this.footerMenuUi.toggleMore());
  }
}
