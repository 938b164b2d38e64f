/*
 * Lays out the cloud sync section: an introduction, the switch, a row that starts a sync by hand
 * and a row that opens the page about what is synced. The switch and the section both read the
 * persisted atom, so no state has to be passed between them. Once sync is enabled there, the row
 * for syncing by hand appears, and it goes again when sync is turned off.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadCloudSyncPersistAtom } from '@background/states/atoms'
import { Icon, SizableText, Stack, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { EVudadPages, type VudadParamList } from '@shared/routes'
import { EnableKelvraCloudSwitchListItem } from './EnableKelvraCloudSwitchListItem'
import { useSyncStatus } from './useSyncStatus'

/**
 * The row shows its spinner and refuses presses while isSyncing holds. That flag comes from
 * useSyncStatus, not straight from the status atom, so the row doesn't flicker during the brief
 * syncs that follow small changes.
 */
const SyncNowListItem = () => {
  const { isSyncing } = useSyncStatus()
  return (
    <ListItem
      icon="RefreshCwOutline"
      title={useIntl().formatMessage({ id: ETranslations.vudad_sync_now })}
      isLoading={isSyncing}
      disabled={isSyncing}
      onPress={() => tryWithToast(() => backgroundApiProxy.serviceVudadCloudSync.startServerSyncFlow())}
    />
  )
}

function WhatDataIncludedListItem() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<VudadParamList>()
  return (
    <ListItem
      icon="QuestionmarkOutline"
      title={formatMessage({ id: ETranslations.vudad_about_cloud_sync })}
      subtitle={formatMessage({ id: ETranslations.vudad_about_cloud_sync_description })}
      drillIn
      onPress={() => navigation.push(EVudadPages.VudadCloudSyncInfo)}
    />
  )
}

export function AppDataSection() {
  const [{ isCloudSyncEnabled }] = useVudadCloudSyncPersistAtom()
  return (
    <Stack>
      <YStack alignItems="center" gap="$3" px="$5" pt="$4" pb="$6">
        <Stack p="$4" borderRadius="$full" bg="$bgStrong">
          <Icon name="CloudOutline" size="$8" />
        </Stack>
        <SizableText color="$textSubdued" textAlign="center">
          {useIntl().formatMessage({ id: ETranslations.vudad_kelvra_cloud_desc })}
        </SizableText>
      </YStack>
      <EnableKelvraCloudSwitchListItem />
      {isCloudSyncEnabled && <SyncNowListItem />}
      <WhatDataIncludedListItem />
    </Stack>
  )
}
