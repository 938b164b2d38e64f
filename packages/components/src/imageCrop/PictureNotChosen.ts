import { KelvraLocalError } from '@shared/errors'

/** The user went back instead. */
export class PictureNotChosen extends KelvraLocalError {
  constructor() {
    super('No picture was chosen')
  }
}
