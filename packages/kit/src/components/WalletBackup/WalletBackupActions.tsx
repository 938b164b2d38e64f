import type { ReactElement } from 'react'
import { useIntl } from 'react-intl'
import { ActionList, type ActionListProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBWallet } from '@shared/types/dbWallet'
import { useBackUpWallet } from './useBackUpWallet'

type WalletBackupActionsProps = {
  wallet?: Pick<DBWallet, 'id'>
  /** Opens the list. */
  children: ReactElement
  /** Called once a way was chosen. */
  onSelected?: () => void
  onClose?: () => void
  actionListProps?: Partial<ActionListProps>
}

/** Lets the user choose how to back a wallet up. */
export function WalletBackupActions({
  wallet,
  children,
  onSelected,
  onClose,
  actionListProps,
}: WalletBackupActionsProps) {
  const intl = useIntl()
  const { handleBackUpByPhrase } = useBackUpWallet({ walletId: wallet?.id ?? '' })
  return (
    <ActionList
      title={intl.formatMessage({ id: ETranslations.global_backup })}
      renderTrigger={children}
      items={[
        {
          icon: 'SignatureOutline',
          label: intl.formatMessage({ id: ETranslations.manual_backup }),
          onClose,
          onPress: () => {
            handleBackUpByPhrase()
            onSelected?.()
          },
        },
      ]}
      {...actionListProps}
    />
  )
}
