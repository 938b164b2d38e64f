/*
 * Reads the phrase from a card and makes it ready for the wallet set-up. The PIN is asked for
 * first, runCardStep repeats the tap until the card has been read, and the data is then decoded,
 * encoded as sensitive text and validated to get its type. A phrase that can't be decoded ends in
 * a KelvraError, which runCardFlow rethrows, unlike a CardFailure.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EMnemonicType } from '@shared/enums/mnemonicType'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { askCardPin } from './askCardPin'
import type { CardInfo } from './cardTypes'
import { LyskaCardNfc } from './LyskaCardNfc'
import { runCardStep } from './runCardStep'

type CardPhrase = {
  /** Encoded. */
  mnemonic: string
  mnemonicType: EMnemonicType
  cardInfo: CardInfo
}

export async function readFromCard(): Promise<CardPhrase> {
  let pin = await askCardPin()
  const { data = '', cardInfo } = await runCardStep({
    work: async (tap) => {
      const result = await LyskaCardNfc.getMnemonicWithPin({ ...tap, pin })
      // data is the phrase as the card keeps it, so it is split off and the log gets only the
      // rest, such as the error and the cardInfo.
      const { data: _secret, ...known } = result
      defaultLogger.hardware.lyskaCard.log('getMnemonicWithPin result', known)
      return result
    },
    askPin: async () => {
      pin = await askCardPin()
    },
  })
  const { serviceAccount, serviceLyskaCardMnemonic, servicePassword } = backgroundApiProxy
  const text = await serviceLyskaCardMnemonic.decodeMnemonic(data)
  if (!text) throw new KelvraError({ key: ETranslations.lyska_unreadable })
  const mnemonic = await servicePassword.encodeSensitiveText({ text })
  const { mnemonicType } = await serviceAccount.validateMnemonic(mnemonic)
  return { mnemonic, mnemonicType, cardInfo }
}
