/*
 * Builds a photo address from the portal and login in the app data, and shows initials when there
 * is no address or the image fails to load. The user input supplies the initials and, while null,
 * holds the address back.
 */
import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { UserInfo } from '@app/domain/session/user-info';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { AppDataService } from '@app/providers/app-data.service';

/** The user's photo on the portal, or their initials where it has none. It stands on a button or any other element. */
@Component({
  selector: '[appAvatar]',
  imports: [NameAbbreviationsPipe],
  host: { class: 'avatar' },
  template: `
    @if (address() && !isMissing()) {
      <img [src]="address()" alt="" loading="lazy" (error)="isMissing.set(true)" />
    } @else {
      {{ user()?.associateName | nameabbreviations }}
    }
  `,
})
export class Avatar {
  readonly user = input.required<UserInfo | null>({ alias: 'appAvatar' });

  private readonly appData = inject(AppDataService);
  protected readonly isMissing = signal(false);
  protected readonly address = computed(() => {
    const portal = this.appData.get(AppDataKeys.PORTAL_URL, '');
    const login = this.appData.get(AppDataKeys.USER_NAME) || sessionStorage.getItem('user_name');
    return this.user() && buildAvatarUrl(portal, login);
  });

  constructor() {
    effect(() => {
      // Read for the dependency: a new address clears the earlier failure, so that its photo gets
      // a try of its own.
      this.address();
      this.isMissing.set(false);
    });
  }
}

export function buildAvatarUrl(portalUrl: string, userName: string | null): string {
  const [portal, name] = [portalUrl.trim(), (userName ?? '').trim()];
  if (!portal || !name) return '';
  // The base ends in one slash whether or not it came with one, and a login such as "a b" becomes
  // a%20b.
  return `${portal.replace(/\/?$/, '/')}2018/img/photos/${encodeURIComponent(name)}.jpg`;
}
