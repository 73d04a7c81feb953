import { Component, computed, inject, input, signal } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { textOf } from '@app/common/records';
import { UserInfo } from '@app/domain/session/user-info';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** The addresses at which the portal has no photo: nearly every screen shows the user, and asks only once. */
const missing = signal<ReadonlySet<string>>(new Set());

/** The user's photo on the portal, or their initials where it has none. It stands on a button or any other element. */
@Component({
  selector: '[appAvatar]',
  imports: [NameAbbreviationsPipe],
  host: { class: 'avatar' },
  template: `
    @if (address(); as address) {
      <img [src]="address" alt="" loading="lazy" (error)="forget(address)" />
    } @else {
      <!-- Drawn by the style sheet: as text, the initials would contradict the name of their button. -->
      <span [attr.data-initials]="user()?.associateName | nameabbreviations"></span>
    }
  `,
})
export class Avatar {
  readonly user = input.required<UserInfo | null>({ alias: 'appAvatar' });

  private readonly appData = inject(AppDataService);
  protected readonly address = computed(() => {
    const portal = this.appData.get(AppDataKeys.PORTAL_URL, '');
    const login = this.appData.get(AppDataKeys.USER_NAME) || sessionStorage.getItem('user_name');
    const address = this.user() && buildAvatarUrl(portal, login);
    return address && !missing().has(address) ? address : '';
  });

  protected forget(address: string): void {
    missing.update((addresses) => new Set(addresses).add(address));
  }
}

export function buildAvatarUrl(portalUrl: string, userName: string | null): string {
  const portal = textOf(portalUrl).trim();
  const name = textOf(userName).trim();
  if (!portal || !name) return '';
  return `${portal.replace(/\/?$/, '/')}2018/img/photos/${encodeURIComponent(name)}.jpg`;
}
