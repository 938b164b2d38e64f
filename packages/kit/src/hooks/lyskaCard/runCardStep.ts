import { askAfterCardError } from './askAfterCardError'
import type { CardErrors } from './CardErrors'
import { CardFailure } from './CardFailure'
import type { CardInfo, CardResult, CardTap } from './cardTypes'
import { holdCard } from './holdCard'

type CardStep = {
  work: (tap: CardTap) => Promise<CardResult>
  /** Gets the PIN that the work uses from then on. */
  askPin?: () => Promise<unknown>
  /** Leaves some failures to the caller. */
  isExpected?: (code: CardErrors) => boolean
}

type DoneStep = Omit<CardResult, 'cardInfo'> & { cardInfo: CardInfo }

/** Has the card held to the phone until the work with it is done, or the user gives up. */
export async function runCardStep({ work, askPin, isExpected }: CardStep): Promise<DoneStep> {
  let risksErasure = false
  for (;;) {
    const result = await holdCard((tap) => work({ ...tap, risksErasure }))
    const { error, cardInfo } = result
    if (cardInfo && (!error || isExpected?.(error.code))) return { ...result, cardInfo }
    const retry = await askAfterCardError(result)
    if (!retry) throw new CardFailure(error?.code)
    if (retry === 'card') continue
    risksErasure = cardInfo?.triesLeft === 1
    await askPin?.()
  }
}
