/*
 * Asks for a PIN in a dialog and hands it over as a promise. An existing PIN is entered once, a
 * new one twice, with `chosen` holding the first entry while the repeat is awaited. The form
 * reports the finished PIN through `onEntered` and then closes the dialog; the close settles the
 * promise.
 */
import { useId, useState } from 'react'
import { Dialog, OTPInput, SizableText, useDialogInstance, YStack } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { CARD_PIN_LENGTH } from '@shared/lyskaCard/cardCommands'
import { useForgetAtLock } from '../useForgetAtLock'
import { useWhenLeft } from '../useWhenLeft'
import { CardFailure } from './CardFailure'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

function CardPinForm({ isNew, onEntered }: { isNew: boolean; onEntered: (pin: string) => void }) {
  const dialog = useDialogInstance()
  const labelId = useId()
  const [entry, setEntry] = useState('')
  const [chosen, setChosen] = useState<string>()
  const [isDifferent, setIsDifferent] = useState(false)
  // Whoever finds the phone and the card could read the phrase by a PIN of their own.
  useWhenLeft(() => void (isNew && dialog.close()))
  // Both are dropped together, so a new PIN begins again with its first entry.
  useForgetAtLock(() => {
    setChosen(undefined)
    setEntry('')
  })

  const complete = (pin: string) => {
    // With entries A and A, the first is stored and the second matches and goes through. With A
    // and B, the second clears `chosen`, so the next entry is a first one again.
    if (isNew && chosen !== pin) {
      // Begins anew after two that differ: either may be the wrong one.
      setChosen(chosen === undefined ? pin : undefined)
      // Still reads the value of this render, which the setter above doesn't change: false after a
      // first entry, true after a failed repeat.
      setIsDifferent(chosen !== undefined)
      setEntry('')
      return
    }
    // Has to come before the close, as `onClose` rejects when no PIN is noted by then.
    onEntered(pin)
    void dialog.close()
  }
  // Also the input's key, so each change of step mounts a fresh input that takes the focus.
  const label = chosen === undefined ? ETranslations.lyska_pin_digits : ETranslations.lyska_repeat_pin
  return (
    <YStack gap="$3" alignItems="center">
      <SizableText id={labelId} size="$bodyLgMedium" aria-live="polite">
        {format(label)}
      </SizableText>
      <OTPInput
        key={label}
        numberOfDigits={CARD_PIN_LENGTH}
        isSecret
        autoFocus
        aria-labelledby={labelId}
        value={entry}
        error={isDifferent && entry === ''}
        onTextChange={setEntry}
        onComplete={complete}
      />
      <SizableText role="alert" minHeight="$5" color="$textCritical" textAlign="center">
        {isDifferent && chosen === undefined && format(ETranslations.lyska_pins_differ)}
      </SizableText>
    </YStack>
  )
}

/** The card's PIN, or one that the user chooses and repeats. */
export const askCardPin = ({ isNew = false }: { isNew?: boolean } = {}): Promise<string> =>
  new Promise((resolve, reject) => {
    let entered: string | undefined
    Dialog.show({
      title: format(isNew ? ETranslations.lyska_new_pin : ETranslations.lyska_pin),
      description: format(isNew ? ETranslations.lyska_new_pin_desc : ETranslations.lyska_pin_desc),
      showFooter: false,
      renderContent: (
        <CardPinForm
          isNew={isNew}
          onEntered={(pin) => {
            entered = pin
          }}
        />
      ),
      onClose: () => (entered === undefined ? reject(new CardFailure()) : resolve(entered)),
    })
  })
