/*
 * Writes a mnemonic to a card in two steps. The first reads the card's info, which decides whether
 * the user is asked about overwriting and how the PIN is asked for. The mnemonic is then encoded
 * in the background, and the second step writes it together with the info from the first.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { askAboutCard } from './askAboutCard'
import { askCardPin } from './askCardPin'
import { CardFailure } from './CardFailure'
import type { CardInfo } from './cardTypes'
import { LyskaCardNfc } from './LyskaCardNfc'
import { runCardStep } from './runCardStep'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

const askToOverwrite = () =>
  askAboutCard({
    tone: 'destructive',
    title: format(ETranslations.lyska_overwrite),
    description: format(ETranslations.lyska_overwrite_desc),
    onConfirmText: format(ETranslations.lyska_replace),
  })

/** Takes the card to the phone twice: the first time tells whose PIN is needed, and what would be replaced. */
export async function writeToCard(mnemonic: string): Promise<CardInfo> {
  const { cardInfo: lastCardInfo } = await runCardStep({ work: LyskaCardNfc.getLyskaInfo })
  const { isNewCard } = lastCardInfo
  // A new card skips the question. A refusal throws before the PIN is asked for and before the
  // mnemonic is encoded.
  if (!isNewCard && !(await askToOverwrite())) throw new CardFailure()
  // Reassigned by `askPin` below. `work` reads the variable at each call, so a call made after
  // that sends the newer PIN.
  let pin = await askCardPin({ isNew: isNewCard })
  const payload = await backgroundApiProxy.serviceLyskaCardMnemonic.encodeMnemonic(mnemonic)

  const { lyskaCard } = defaultLogger.hardware
  const { cardInfo } = await runCardStep({
    work: async (tap) => {
      lyskaCard.log('connected lyska setMnemonic', { cardInfo: lastCardInfo })
      const result = await LyskaCardNfc.setMnemonic({
        ...tap,
        payload,
        pin,
        overwrite: !isNewCard,
        lastCardInfo,
      })
      lyskaCard.log('setMnemonic result', { cardInfo: result.cardInfo, error: result.error })
      return result
    },
    askPin: async () => {
      pin = await askCardPin()
    },
  })
  return cardInfo
}
