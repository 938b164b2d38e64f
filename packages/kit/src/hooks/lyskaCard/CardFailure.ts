import { CardErrors } from './CardErrors'

/** Ends the work with a card. The user knows why: they were told, or have left. */
export class CardFailure extends Error {
  override readonly name = 'CardFailure'
  readonly code: CardErrors

  constructor(code = CardErrors.UserCancel) {
    super(CardErrors[code])
    this.code = code
  }
}
