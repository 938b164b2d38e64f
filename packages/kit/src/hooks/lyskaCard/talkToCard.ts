/*
 * Turns an open NFC connection into the requests made of a backup card. Each goes through ask,
 * which packs it into commands, sends them in order and throws a CardRefusal at the first one not
 * answered with Done. Errors from transceive itself pass through unchanged, and that is how
 * createLyskaCardNfc tells a refusal from a lost card.
 */
import type { NfcCard } from '@platform/ports/nfc'
import {
  ECardInstruction,
  ECardStatus,
  packCardCommand,
  readCardAnswer,
  readCardIntroduction,
} from '@shared/lyskaCard/cardCommands'
import { CardErrors } from './CardErrors'
import type { CardInfo } from './cardTypes'

/** The card answered, and didn't do what it was asked for. */
export class CardRefusal extends Error {
  readonly code: CardErrors
  /**
   * Undefined where no count came with the refusal; withCard then keeps the count from the
   * introduction.
   */
  readonly triesLeft: number | undefined

  constructor({ code, triesLeft }: { code: CardErrors; triesLeft?: number }) {
    super(CardErrors[code])
    this.code = code
    this.triesLeft = triesLeft
  }
}

/**
 * A status that is missing here becomes ExecFailure.
 */
const refusals: Partial<Record<ECardStatus, CardErrors>> = {
  [ECardStatus.WrongPin]: CardErrors.PasswordWrong,
  [ECardStatus.Erased]: CardErrors.UpperErrorAutoReset,
  [ECardStatus.Empty]: CardErrors.NotInitializedError,
}

/** What a card can be asked for. */
export function talkToCard({ transceive, isSimulated }: NfcCard) {
  const ask = async (instruction: ECardInstruction, text?: string): Promise<Uint8Array> => {
    let data = new Uint8Array()
    for (const piece of packCardCommand({ instruction, text })) {
      const { status, triesLeft, ...answer } = readCardAnswer(await transceive(piece))
      if (status !== ECardStatus.Done) {
        throw new CardRefusal({ code: refusals[status] ?? CardErrors.ExecFailure, triesLeft })
      }
      // Each answer replaces the one before, so the caller gets that of the last piece.
      data = Uint8Array.from(answer.data)
    }
    return data
  }
  return {
    introduce: async (): Promise<CardInfo> => {
      const introduction = readCardIntroduction(await ask(ECardInstruction.Introduce))
      // Cards of other kinds may agree to everything. They mustn't be told a phrase.
      if (!introduction.serialNumber) throw new CardRefusal({ code: CardErrors.ExecFailure })
      return { ...introduction, isSimulated }
    },
    unlock: async (pin: string): Promise<void> => void (await ask(ECardInstruction.Unlock, pin)),
    read: async (): Promise<string> => new TextDecoder().decode(await ask(ECardInstruction.Read)),
    // Joined without a separator, PIN first: 6 digits and a payload of 48 characters make a text
    // of 54.
    write: async ({ pin, payload }: { pin: string; payload: string }): Promise<void> =>
      void (await ask(ECardInstruction.Write, pin + payload)),
    // Carries the new PIN alone; the caller unlocks the card with the old one first.
    changePin: async (pin: string): Promise<void> => void (await ask(ECardInstruction.ChangePin, pin)),
  }
}
