import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useOnboardingCloudBackupListRefreshAtom } from '@background/states/atoms'
import { Button, Empty, Stack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  ECloudBackupRoutes,
  EModalRoutes,
  EOnboardingPages,
  EOnboardingPagesV2,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'
import { BackupList } from '../backups/BackupList'
import { CloudBackupLoadingSkeleton } from '../backups/CloudBackupLoadingSkeleton'
import { deleteAllCloudBackups } from '../backups/deleteAllCloudBackups'
import { makeCloudBackup } from '../backups/makeCloudBackup'
import { refreshBackupList } from '../backups/refreshBackupList'
import { signInToDrive } from '../backups/signInToDrive'
import { DriveFailure } from '../parts/DriveFailure'
import { useFromDrive } from '../parts/useFromDrive'

const { serviceCloudBackupV2, serviceOnboarding } = backgroundApiProxy

async function loadBackups() {
  const { userId, googleDrive } = await serviceCloudBackupV2.getCloudAccountInfo()
  if (!userId) return undefined
  const { isOnboardingDone: hasWallets } = await serviceOnboarding.isOnboardingDone()
  return { email: googleDrive.email, hasWallets, ...(await serviceCloudBackupV2.getAllBackups()) }
}

function SignedOut() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon="PeopleOutline"
      title={formatMessage({ id: ETranslations.google_account_not_signed_in })}
      description={formatMessage({ id: ETranslations.backup_sign_in_desc })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.global_sign_in }),
        onPress: signInToDrive,
      }}
    />
  )
}

function SignedInAccount({ email }: { email: string }) {
  const { formatMessage } = useIntl()
  const signOut = () =>
    tryWithToast(async () => {
      await serviceCloudBackupV2.logoutCloud()
      await refreshBackupList()
    })
  return (
    <ListItem mx={-12} icon="CloudOutline" title={email}>
      <Button mr={-12} size="small" variant="tertiary" onPress={signOut}>
        {formatMessage({ id: ETranslations.vudad_log_out })}
      </Button>
    </ListItem>
  )
}

/** The backups on the user's drive. */
export default function ICloudBackup() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const [refreshes] = useOnboardingCloudBackupListRefreshAtom()
  const { answer, reload } = useFromDrive(loadBackups, [refreshes])
  const [isBusy, setIsBusy] = useState(false)
  const backUp = async () => {
    setIsBusy(true)
    await makeCloudBackup()
    setIsBusy(false)
  }

  const renderContent = () => {
    if (!answer) return <CloudBackupLoadingSkeleton />
    if ('error' in answer) return <DriveFailure error={answer.error} onRetry={reload} />
    if (!answer.result) return <SignedOut />
    const { email, hasWallets, items } = answer.result
    return (
      <>
        <SignedInAccount email={email} />
        <BackupList
          items={items}
          onOpen={({ recordID, dataTime }) =>
            navigation.push(EOnboardingPagesV2.ICloudBackupDetails, { recordID, dataTime })
          }
        />
        <Stack pt="$5">
          <ListItem
            mx={-12}
            icon="ClockTimeHistoryOutline"
            title={formatMessage({ id: ETranslations.backup_automatic })}
            subtitle={formatMessage({ id: ETranslations.backup_automatic_desc })}
            drillIn
            onPress={() =>
              hasWallets
                ? navigation.pushModal(EModalRoutes.CloudBackupModal, {
                    screen: ECloudBackupRoutes.CloudBackupHome,
                  })
                : navigation.pushModal(EModalRoutes.OnboardingModal, {
                    screen: EOnboardingPages.ImportCloudBackup,
                  })
            }
          />
          {items.length > 0 && (
            <ListItem
              mx={-12}
              icon="DeleteOutline"
              title={formatMessage({ id: ETranslations.backup_delete_all })}
              onPress={() => tryWithToast(deleteAllCloudBackups)}
            />
          )}
        </Stack>
      </>
    )
  }

  // A phone without wallets only brings back those of others.
  const canBackUp = answer && 'result' in answer && answer.result?.hasWallets
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={formatMessage({ id: ETranslations.settings_google_drive_backup })} />
      <OnboardingLayout.Body
        footer={
          canBackUp && (
            <Button variant="primary" size="large" loading={isBusy} onPress={backUp}>
              {formatMessage({ id: ETranslations.backup_now })}
            </Button>
          )
        }
      >
        {renderContent()}
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
