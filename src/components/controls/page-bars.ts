import { Component } from '@angular/core';

/*
 * The bars above and below a page's content. Ionic's own elements of these names move their children when they are
 * drawn, which costs a tenth of the time in which a page opens, for effects that this app does without. A header that
 * is not a page's own, as in the side menu, takes `role="none"`.
 */

@Component({ selector: 'ion-header', host: { role: 'banner' }, template: '<ng-content />' })
export class PageHeader {}

@Component({ selector: 'ion-footer', host: { role: 'contentinfo' }, template: '<ng-content />' })
export class PageFooter {}
