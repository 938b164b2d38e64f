import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Empty, SizableText, YStack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'
import type { CloudBackupPayload } from '@shared/types/cloudBackup'
import { CloudBackupLoadingSkeleton } from '../backups/CloudBackupLoadingSkeleton'
import { restoreCloudBackup } from '../backups/restoreCloudBackup'
import { showCloudBackupDeleteDialog } from '../backups/showCloudBackupDeleteDialog'
import { BackupFacts } from '../parts/BackupFacts'
import { DriveFailure } from '../parts/DriveFailure'
import { useFromDrive } from '../parts/useFromDrive'

function CloudBackupDetailsEmptyView() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon="WalletOutline"
      title={formatMessage({ id: ETranslations.no_backup_found_no_wallet })}
      description={formatMessage({ id: ETranslations.no_backup_found_no_wallet_desc })}
    />
  )
}

function BackupContents({
  payload: { publicData, appVersion, isEmptyData },
  dataTime = publicData?.dataTime,
}: {
  payload: CloudBackupPayload
  dataTime?: number
}) {
  const { formatMessage } = useIntl()
  if (!publicData || isEmptyData) return <CloudBackupDetailsEmptyView />
  return (
    <YStack gap="$6" pt="$2">
      <BackupFacts
        time={dataTime}
        walletCount={publicData.totalWalletsCount}
        accountCount={publicData.totalAccountsCount}
        appVersion={appVersion}
      />
      <SizableText color="$textSubdued">
        {formatMessage({ id: ETranslations.backup_note_encrypted })}
      </SizableText>
    </YStack>
  )
}

/** One backup: what can be told of it without its password, and the way to get its wallets back. */
export default function ICloudBackupDetails() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { recordID, dataTime } = useAppRoute<
    OnboardingPagesV2ParamList,
    EOnboardingPagesV2.ICloudBackupDetails
  >().params
  const { answer, reload } = useFromDrive(
    () => backgroundApiProxy.serviceCloudBackupV2.download({ recordId: recordID }),
    [recordID],
  )
  const [isBusy, setIsBusy] = useState(false)
  const payload = answer && 'result' in answer ? answer.result?.payload : undefined
  const restore = async () => {
    if (!payload) return
    setIsBusy(true)
    await tryWithToast(() => restoreCloudBackup({ payload, navigation }))
    setIsBusy(false)
  }

  const renderContent = () => {
    if (!answer) return <CloudBackupLoadingSkeleton />
    if ('error' in answer) return <DriveFailure error={answer.error} onRetry={reload} />
    if (payload) return <BackupContents payload={payload} dataTime={dataTime} />
    return (
      <Empty flex={1} icon="ErrorOutline" title={formatMessage({ id: ETranslations.backup_unreadable })} />
    )
  }
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={formatMessage({ id: ETranslations.settings_backup })} />
      <OnboardingLayout.Body
        footer={
          answer &&
          'result' in answer && (
            <>
              {payload && !payload.isEmptyData && (
                <Button variant="primary" size="large" loading={isBusy} onPress={restore}>
                  {formatMessage({ id: ETranslations.backup_restore })}
                </Button>
              )}
              <Button
                variant="tertiary"
                size="large"
                disabled={isBusy}
                onPress={() => showCloudBackupDeleteDialog({ recordID, navigation })}
              >
                {formatMessage({ id: ETranslations.global_delete })}
              </Button>
            </>
          )
        }
      >
        {renderContent()}
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
