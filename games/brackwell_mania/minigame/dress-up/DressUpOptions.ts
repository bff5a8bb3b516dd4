export enum OutfitPart { ARMS, FACE, HAT, BODY, WAIST, FEET, PROP }

/** What there is to wear. Each key is also its picture's, which lies in a folder named like the part. */
export class DressUpOptions {
  static readonly ARM_OPTIONS = ['arms_claw', 'arms_dishwashing', 'arms_mitts', 'arms_waterwings'];
  static readonly FACE_OPTIONS = ['face_blueshades', 'face_beak', 'face_scuba', 'face_bkmm_glasses'];
  static readonly HAT_OPTIONS = ['hat_space', 'hat_army', 'hat_hardhat', 'hat_straw'];
  static readonly BODY_OPTIONS = ['body_hivis', 'body_armor', 'body_lifejacket', 'body_lights'];
  static readonly WAIST_OPTIONS = ['waist_apron', 'waist_grass', 'waist_toolbelt', 'waist_duckie'];
  static readonly FEET_OPTIONS = ['feet_flippers', 'feet_kneepads', 'feet_gumboots', 'feet_sandals'];
  static readonly PROP_OPTIONS = ['prop_jetpack', 'prop_campingbag', 'prop_fairy', 'prop_feathers'];

  /** By `OutfitPart`. */
  static readonly OPTIONS_MAP: readonly (readonly string[])[] = [
    DressUpOptions.ARM_OPTIONS, DressUpOptions.FACE_OPTIONS, DressUpOptions.HAT_OPTIONS, DressUpOptions.BODY_OPTIONS,
    DressUpOptions.WAIST_OPTIONS, DressUpOptions.FEET_OPTIONS, DressUpOptions.PROP_OPTIONS,
  ];
}
