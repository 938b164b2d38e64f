import type { CardIntroduction } from '@shared/lyskaCard/cardCommands'
import type { CardErrors } from './CardErrors'

export type CardInfo = CardIntroduction & {
  /** It keeps nothing for long: a phrase on it isn't backed up. */
  isSimulated?: boolean
}

export type CardResult = {
  error?: { code: CardErrors }
  /** Of the card that was held to the phone. */
  cardInfo?: CardInfo
  /** What the card keeps for a phrase. */
  data?: string
}

/** One time that a card is held to the phone. */
export type CardTap = {
  /** Ends it. */
  signal: AbortSignal
  onFound?: () => void
  /** The user accepts that the card erases itself if the PIN is wrong. */
  risksErasure?: boolean
}
