import { useIntl } from 'react-intl'
import { Button, useMedia, type ButtonProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Lets the provider move the token that is to be sold. */
export function ApproveButton({ onApprove, ...props }: ButtonProps & { onApprove: () => unknown }) {
  const { formatMessage } = useIntl()
  const { gtMd } = useMedia()
  return (
    <Button variant="primary" size={gtMd ? 'medium' : 'large'} {...props} onPress={onApprove}>
      {formatMessage({ id: ETranslations.global_approve })}
    </Button>
  )
}
