import type { Nfc, NfcState } from '@platform/ports/nfc'
import { CardErrors } from './CardErrors'
import type { CardInfo, CardResult, CardTap } from './cardTypes'
import { CardRefusal, talkToCard } from './talkToCard'

/** The card that the user has agreed to change. */
type SameCard = { lastCardInfo: CardInfo }

type Card = ReturnType<typeof talkToCard> & { cardInfo: CardInfo }

const problems: Partial<Record<NfcState, CardErrors>> = {
  unsupported: CardErrors.NotExistsNFC,
  off: CardErrors.NotEnableNFC,
  unauthorized: CardErrors.NotNFCPermission,
}

/** What can be done with a backup card. Each waits for one to be held to the phone, and its failures are results. */
export function createLyskaCardNfc({ nfc }: { nfc: Nfc }) {
  const withCard = async (
    { signal, onFound, risksErasure, lastCardInfo }: CardTap & Partial<SameCard>,
    work: (card: Card) => Promise<string | void>,
  ): Promise<CardResult> => {
    let cardInfo: CardInfo | undefined
    let isFound = false
    try {
      const card = talkToCard(await nfc.connect({ signal }))
      isFound = true
      onFound?.()
      cardInfo = await card.introduce()
      const { serialNumber, triesLeft } = cardInfo
      if (lastCardInfo && lastCardInfo.serialNumber !== serialNumber) {
        throw new CardRefusal({ code: CardErrors.DeviceMismatch })
      }
      const unlock = async (pin: string) => {
        if (triesLeft === 1 && !risksErasure) throw new CardRefusal({ code: CardErrors.CardLock })
        await card.unlock(pin)
      }
      const data = await work({ ...card, unlock, cardInfo })
      return { cardInfo, ...(data !== undefined && { data }) }
    } catch (error) {
      if (signal.aborted) return { error: { code: CardErrors.UserCancel } }
      if (!(error instanceof CardRefusal)) {
        return { error: { code: isFound ? CardErrors.InterruptError : CardErrors.ConnectionFail }, cardInfo }
      }
      const { code, triesLeft } = error
      return {
        error: { code },
        cardInfo: cardInfo && { ...cardInfo, ...(triesLeft !== undefined && { triesLeft }) },
      }
    }
  }

  return {
    checkNFCPermission: async (): Promise<Pick<CardResult, 'error'>> => {
      const code = problems[await nfc.state()]
      return code ? { error: { code } } : {}
    },
    intoSetting: (): Promise<void> => nfc.openSettings(),

    getLyskaInfo: (tap: CardTap): Promise<CardResult> => withCard(tap, async () => undefined),

    getMnemonicWithPin: ({ pin, ...tap }: CardTap & { pin: string }): Promise<CardResult> =>
      withCard(tap, async ({ unlock, read }) => {
        await unlock(pin)
        return read()
      }),

    /** A new card gets the PIN, too; of another one it has to be the right one. */
    setMnemonic: ({
      payload,
      pin,
      overwrite,
      ...tap
    }: CardTap & SameCard & { payload: string; pin: string; overwrite: boolean }): Promise<CardResult> =>
      withCard(tap, async ({ cardInfo, unlock, read, write }) => {
        if (!cardInfo.isNewCard) {
          await unlock(pin)
          // The answer to an earlier try may have got lost: the backup is there then.
          if ((await read()) === payload) return
          if (!overwrite) throw new CardRefusal({ code: CardErrors.InitializedError })
        }
        await write({ pin, payload })
        // A card may say that it is done and keep nothing, or something else. Its owner would learn that too late.
        await unlock(pin)
        if ((await read()) !== payload) throw new CardRefusal({ code: CardErrors.ExecFailure })
      }),

    changePin: ({
      pin,
      newPin,
      ...tap
    }: CardTap & SameCard & { pin: string; newPin: string }): Promise<CardResult> =>
      withCard(tap, async ({ unlock, changePin }) => {
        try {
          await unlock(pin)
        } catch (error) {
          // The answer to an earlier try may have got lost: the new PIN holds then.
          const canTryNewPin = error instanceof CardRefusal && (error.triesLeft ?? 0) > 1
          if (!canTryNewPin) throw error
          await unlock(newPin)
          return
        }
        await changePin(newPin)
      }),
  }
}
