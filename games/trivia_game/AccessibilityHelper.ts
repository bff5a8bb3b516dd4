import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';

const APPLE_MOBILES = ['iPad', 'iPhone', 'iPod'];
const ANNOUNCEMENT_MS = 2000;

/** What the screens say to a screen reader beyond their markup. */
export class AccessibilityHelper {
  /** The label of a heading, with the trait that Apple's mobile devices leave out. */
  static stringByAddingHeaderTrait(copy: string): string {
    if (!APPLE_MOBILES.includes(navigator.platform)) return copy;
    return `${copy}, ${LocalizationManager.Instance.text('accessibility.heading')}`;
  }

  /** Has the screen reader say a text. */
  static performAccessibilityAnnouncement(copy: string): void {
    const announcement = document.createElement('p');
    announcement.id = 'myAlert';
    announcement.setAttribute('role', 'alert');
    announcement.textContent = copy;
    document.getElementById('app')?.append(announcement);
    setTimeout(() => {
      const oldest = document.getElementById('myAlert');
      oldest?.setAttribute('aria-hidden', 'true');
      oldest?.remove();
    }, ANNOUNCEMENT_MS);
  }
}
