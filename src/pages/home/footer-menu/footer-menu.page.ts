import { Component, inject } from '@angular/core';
import { FooterMenuUiService } from '@app/components/shell/footer-bar/footer-menu-ui.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';

/** The address of the footer's More menu: it leads to the home page, where the entries of that menu are listed. */
@Component({ selector: 'app-footer-menu', template: '' })
export class FooterMenuPage {
  private readonly footerMenuUi = inject(FooterMenuUiService);

  constructor() {
    whileShown(() => void this.footerMenuUi.toggleMore());
  }
}
