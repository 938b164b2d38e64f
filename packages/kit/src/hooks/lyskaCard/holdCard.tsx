import { useEffect, useEffectEvent, useState } from 'react'
import { Button, Dialog, SizableText, useDialogInstance, YStack } from '@components/index'
import { platform } from '@platform/index'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { useCloseDialogWhenLeft } from '../useCloseDialogWhenLeft'
import { CardErrors } from './CardErrors'
import { CardTapArt, type CardTapStage } from './CardTapArt'
import type { CardResult, CardTap } from './cardTypes'

/** What is done with a card while it is held to the phone. */
type CardWork = (tap: Pick<CardTap, 'signal' | 'onFound'>) => Promise<CardResult>

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

const texts: Record<CardTapStage, { title: ETranslations; description: ETranslations }> = {
  waiting: { title: ETranslations.lyska_hold, description: ETranslations.lyska_hold_desc },
  found: { title: ETranslations.lyska_keep, description: ETranslations.lyska_keep_desc },
  done: { title: ETranslations.lyska_take_away, description: ETranslations.lyska_take_away_desc },
}

/** So long that the user sees that the card may go. */
const doneMs = 1200

function CardTapView({ work, onResult }: { work: CardWork; onResult: (result: CardResult) => void }) {
  const dialog = useDialogInstance()
  const [stage, setStage] = useState<CardTapStage>('waiting')
  // Or whoever picks up the phone could take the phrase along on a card of their own.
  useCloseDialogWhenLeft()
  const finish = async (result: CardResult) => {
    onResult(result)
    if (!result.error) {
      setStage('done')
      await wait(doneMs)
    }
    await dialog.close()
  }
  const begin = useEffectEvent((signal: AbortSignal) =>
    work({ signal, onFound: () => setStage('found') }).then((result) =>
      signal.aborted ? undefined : finish(result),
    ),
  )
  useEffect(() => {
    const end = new AbortController()
    void begin(end.signal)
    return () => end.abort()
  }, [])

  const { openSimulatedCards } = platform.nfc
  return (
    <YStack gap="$5">
      <CardTapArt stage={stage} />
      <YStack aria-live="polite" alignItems="center" gap="$1.5">
        <SizableText size="$headingXl" textAlign="center" textWrap="balance">
          {format(texts[stage].title)}
        </SizableText>
        <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
          {format(texts[stage].description)}
        </SizableText>
      </YStack>
      {openSimulatedCards && stage === 'waiting' && (
        <Button variant="tertiary" alignSelf="center" onPress={openSimulatedCards}>
          {format(ETranslations.lyska_open_simulated)}
        </Button>
      )}
    </YStack>
  )
}

/** Asks for the card, and lets it go when the work with it is over. */
export const holdCard = (work: CardWork): Promise<CardResult> =>
  new Promise((resolve) => {
    // Who leaves the dialog amid the work ends it, unless it was done by then.
    let result: CardResult = { error: { code: CardErrors.UserCancel } }
    Dialog.cancel({
      title: format(ETranslations.global_kelvra_lyska),
      dismissOnOverlayPress: false,
      renderContent: (
        <CardTapView
          work={work}
          onResult={(found) => {
            result = found
          }}
        />
      ),
      onClose: () => resolve(result),
    })
  })
