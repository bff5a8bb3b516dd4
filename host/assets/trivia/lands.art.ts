import { brackwellFair } from 'tools/art/quiz/brackwellFair';
import { kovarraStation } from 'tools/art/quiz/kovarraStation';
import { oddmere } from 'tools/art/quiz/oddmere';
import { landPictures } from 'tools/art/quiz/pictures';
import type { Artwork } from 'tools/art/recipe';

const artwork: Artwork = {
  ...landPictures('oddmere', oddmere),
  ...landPictures('kovarra-station', kovarraStation),
  ...landPictures('brackwell-fair', brackwellFair),
};

export default artwork;
