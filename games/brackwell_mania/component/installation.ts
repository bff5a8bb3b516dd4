import { Park } from 'corvail-common/enum/Park';
import type { KitKey } from 'games/brackwell_mania/component/kitFiles';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';

/** Where the party meets the villain: a room of posters in the queue, or a jail. */
export interface Installation {
  footerIcon: KitKey;
  footerText: string;
  photo: KitKey;
  question: string;
  /** A yes to the question leads straight to the finale. */
  isInstallation: boolean;
  reminder: string;
}

const POSTER_ROOM: Installation = {
  footerIcon: 'poster-icon',
  footerText: 'poster.hub_description',
  photo: 'poster-room-wayfind',
  question: 'poster.have_you_entered',
  isInstallation: false,
  reminder: 'poster_reminder.dialog_body_posters',
};

const JAIL: Installation = {
  footerIcon: 'jail-icon',
  footerText: 'jail.hub_description',
  photo: 'jail-wayfind',
  question: 'jail.can_you_see',
  isInstallation: true,
  reminder: 'poster_reminder.dialog_body_jail',
};

export const installationOf = (park = BrackwellConfig.Instance.park): Installation => (park === Park.TVQ ? JAIL : POSTER_ROOM);

/** The second resort's jail may be closed. */
export function hasInstallation(): boolean {
  const { park, useTVQInstallation } = BrackwellConfig.Instance;
  return park !== Park.TVQ || useTVQInstallation;
}
