import type { ComponentProps } from 'react'
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { readOnLook, type useSeen } from '@kit/hooks/useSeen'
import { ETranslations } from '@shared/locale/ETranslations'

type ReadFooterProps = ComponentProps<typeof Page.FooterActions> & {
  /** Where what has to be read ends. */
  end: ReturnType<typeof useSeen>
}

/** Confirms only what has been in sight. Until then the button shows the rest. */
export function ReadFooter({
  end,
  onConfirm,
  onConfirmText,
  confirmButtonProps,
  ...footer
}: ReadFooterProps) {
  const { formatMessage } = useIntl()
  const isDisabled = confirmButtonProps?.disabled === true
  const mustReadOn = !isDisabled && end.isSeen === false
  return (
    <Page.Footer
      {...footer}
      onConfirmText={mustReadOn ? formatMessage({ id: ETranslations.send_read_on }) : onConfirmText}
      confirmButtonProps={{
        ...confirmButtonProps,
        disabled: isDisabled || end.isSeen === undefined,
        ...(mustReadOn && readOnLook),
      }}
      onConfirm={mustReadOn ? end.show : onConfirm}
    />
  )
}
