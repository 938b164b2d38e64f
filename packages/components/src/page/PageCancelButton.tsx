import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ButtonProps } from '../button/Button'
import { PageActionButton } from './PageActionButton'
import type { ClosePage } from './usePageClose'

export type PageCancelButtonProps = ButtonProps & {
  /** Takes the place of closing the page. */
  onCancel?: (close: ClosePage) => unknown
}

export function PageCancelButton({ onCancel, children, ...props }: PageCancelButtonProps) {
  const intl = useIntl()
  const act = onCancel ?? (props.onPress ? undefined : (close: ClosePage) => close())
  return (
    <PageActionButton testID="page-footer-cancel" {...props} onAction={act}>
      {children ?? intl.formatMessage({ id: ETranslations.global_cancel })}
    </PageActionButton>
  )
}
