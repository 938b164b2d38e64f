import { Button, Dialog, Stack, useDialogInstance, XStack, type DialogShowProps } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBWallet } from '@shared/types/dbWallet'
import { WalletBackupActions } from './WalletBackupActions'

type ReminderProps = { wallet: Pick<DBWallet, 'id'> }

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

function ReminderButtons({ wallet }: ReminderProps) {
  const dialog = useDialogInstance()
  const close = () => void dialog.close()
  return (
    <XStack gap="$2.5">
      <Button flex={1} flexBasis={0} size="large" onPress={close}>
        {format(ETranslations.global_cancel)}
      </Button>
      <Stack flex={1} flexBasis={0}>
        <WalletBackupActions wallet={wallet} onSelected={close}>
          <Button size="large" variant="primary">
            {format(ETranslations.global_backup)}
          </Button>
        </WalletBackupActions>
      </Stack>
    </XStack>
  )
}

/** Reminds of a backup that is missing, and offers it. */
export const showWalletBackupDialog = ({ wallet, ...props }: DialogShowProps & ReminderProps) =>
  Dialog.show({
    icon: 'ErrorOutline',
    tone: 'destructive',
    title: format(ETranslations.wallet_backup_prompt),
    description: format(ETranslations.wallet_backup_backup_reminder),
    showFooter: false,
    renderContent: <ReminderButtons wallet={wallet} />,
    ...props,
  })
