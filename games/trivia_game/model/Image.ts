export class Image {
  /** `data` is a PNG as base64 text. */
  constructor(
    readonly imageId: string,
    readonly data: string,
  ) {}
}
