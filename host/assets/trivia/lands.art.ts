/*
 * Gathers the pictures of three lands into one default export, keyed by path, as in
 * `oddmere/bg.png`; the land's name keeps the keys apart.
 */
import { brackwellFair } from 'host/art/brackwellFair';
import { kovarraStation } from 'host/art/kovarraStation';
import { oddmere } from 'host/art/oddmere';
import { landPictures } from 'host/art/pictures';
import type { Artwork } from 'tools/art/recipe';

const artwork: Artwork = {
  ...landPictures('oddmere', oddmere),
  ...landPictures('kovarra-station', kovarraStation),
  ...landPictures('brackwell-fair', brackwellFair),
};

export default artwork;
