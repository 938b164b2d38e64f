import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ButtonProps } from '../button/Button'
import { PageActionButton } from './PageActionButton'
import type { ClosePage } from './usePageClose'

export type PageConfirmButtonProps = ButtonProps & {
  /** The page stays until it calls `close`. */
  onConfirm?: (close: ClosePage) => unknown
}

export function PageConfirmButton({ onConfirm, children, ...props }: PageConfirmButtonProps) {
  const intl = useIntl()
  return (
    <PageActionButton variant="primary" testID="page-footer-confirm" {...props} onAction={onConfirm}>
      {children ?? intl.formatMessage({ id: ETranslations.global_confirm })}
    </PageActionButton>
  )
}
