import type { ComponentProps } from 'react'
import { useIntl } from 'react-intl'
import type { Page } from '@components/index'
import { useIsSettled } from '@kit/hooks/useIsSettled'
import { ETranslations } from '@shared/locale/ETranslations'
import { useUnseenWarnings } from './useUnseenWarnings'

type ConfirmButton = Pick<
  ComponentProps<typeof Page.FooterActions>,
  'onConfirm' | 'onConfirmText' | 'confirmButtonProps'
>

/** The button that confirms. Until all that warns there was in sight, it shows the rest. */
export function useReadOnButton(button: ConfirmButton): ConfirmButton {
  const { formatMessage } = useIntl()
  const { warnings, hasUnseen, showNextPart } = useUnseenWarnings()
  // Who still taps on what led here, or to read on, hasn't looked at what the button does now, nor at a new warning.
  const isSettled = useIsSettled(warnings ? `${warnings} ${hasUnseen}` : undefined)
  const { confirmButtonProps } = button
  if (confirmButtonProps?.disabled) return button
  if (hasUnseen) {
    return {
      onConfirm: showNextPart,
      onConfirmText: formatMessage({ id: ETranslations.send_read_on }),
      confirmButtonProps: { ...confirmButtonProps, variant: 'secondary', icon: 'ArrowBottomOutline' },
    }
  }
  const mustRest = hasUnseen === undefined || !isSettled
  return { ...button, confirmButtonProps: { ...confirmButtonProps, disabled: mustRest } }
}
