/*
 * The cloud sync page: when it opens, it has the background alert a member who has no local
 * password set, and it shows the app data section inside MemberOnly. With developer settings
 * enabled, a blank area below that section leads to the debug page.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import { MultipleClickStack } from '@kit/components/MultipleClickStack/MultipleClickStack'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EVudadPages, type VudadParamList } from '@shared/routes'
import { MemberOnly } from '../account/MemberOnly'
import { AppDataSection } from '../cloudSync/AppDataSection'

export default function VudadCloudSync() {
  const navigation = useAppNavigation<VudadParamList>()
  // Decides alone whether the blank area is rendered; while it is off, this page offers no way to
  // the debug page.
  const [{ enabled }] = useDevSettingsPersistAtom()
  useEffect(() => {
    // Asked once for each mount, and not awaited, so the page doesn't wait for it.
    void backgroundApiProxy.serviceVudadCloudSync.showAlertDialogIfLocalPasswordNotSet()
  }, [])
  return (
    <Page scrollEnabled>
      <Page.Header title={useIntl().formatMessage({ id: ETranslations.global_kelvra_cloud })} />
      <Page.Body py="$2">
        <MemberOnly>
          <AppDataSection />
          {/* What lies behind it can spoil all that is synced. */}
          {enabled && (
            <MultipleClickStack
              flex={1}
              minHeight="$40"
              onPress={() => navigation.push(EVudadPages.VudadCloudSyncDebug)}
            />
          )}
        </MemberOnly>
      </Page.Body>
    </Page>
  )
}
