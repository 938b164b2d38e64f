import type { ReactElement } from 'react'
import { useIntl } from 'react-intl'
import { ActionList, type ActionListItemProps, type ActionListProps } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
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
  hidePhrase?: boolean
  hideCloud?: boolean
}

/** Lets the user choose how to back a wallet up. */
export function WalletBackupActions({
  wallet,
  children,
  onSelected,
  onClose,
  actionListProps,
  hidePhrase = false,
  hideCloud = false,
}: WalletBackupActionsProps) {
  const intl = useIntl()
  const walletId = wallet?.id ?? ''
  const { handleBackUpByPhrase, handleBackUpByCloud, supportCloudBackup, cloudBackupFeatureInfo } =
    useBackUpWallet({ walletId })
  const items: ActionListItemProps[] = []
  if (!hideCloud && supportCloudBackup && cloudBackupFeatureInfo && accountHelpers.isHdWallet({ walletId })) {
    items.push({
      icon: cloudBackupFeatureInfo.icon,
      label: cloudBackupFeatureInfo.title,
      onClose,
      onPress: () => {
        void handleBackUpByCloud()
        onSelected?.()
      },
    })
  }
  if (!hidePhrase) {
    items.push({
      icon: 'SignatureOutline',
      label: intl.formatMessage({ id: ETranslations.manual_backup }),
      onClose,
      onPress: () => {
        handleBackUpByPhrase()
        onSelected?.()
      },
    })
  }
  return (
    <ActionList
      title={intl.formatMessage({ id: ETranslations.global_backup })}
      renderTrigger={children}
      items={items}
      {...actionListProps}
    />
  )
}
