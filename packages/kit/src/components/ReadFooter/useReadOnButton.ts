import type { ComponentProps } from 'react'
import { useIntl } from 'react-intl'
import type { Page } from '@components/index'
import type { useSeen } from '@kit/hooks/useSeen'
import { ETranslations } from '@shared/locale/ETranslations'

type ConfirmButton = Pick<
  ComponentProps<typeof Page.FooterActions>,
  'onConfirm' | 'onConfirmText' | 'confirmButtonProps'
>

/** The button that confirms. Until the end of what has to be read was in sight, it shows the rest. */
export function useReadOnButton(
  end: ReturnType<typeof useSeen> | undefined,
  button: ConfirmButton,
): ConfirmButton {
  const { formatMessage } = useIntl()
  const { confirmButtonProps } = button
  if (!end || end.isSeen || confirmButtonProps?.disabled) return button
  if (end.isSeen === undefined) {
    return { ...button, confirmButtonProps: { ...confirmButtonProps, disabled: true } }
  }
  return {
    onConfirm: end.show,
    onConfirmText: formatMessage({ id: ETranslations.send_read_on }),
    confirmButtonProps: { ...confirmButtonProps, variant: 'secondary', icon: 'ArrowBottomOutline' },
  }
}
