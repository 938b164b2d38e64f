import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { SizableText, useClipboard, YStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { handleOpenDevMode } from '../developerMode/handleOpenDevMode'
import { useIsTabNavigator } from '../tabs/useIsTabNavigator'

const { version, buildNumber, bundleVersion, githubSHA } = platformEnv

/** Nothing while that isn't known: what an earlier look found doesn't stay true. */
function UpToDateNote() {
  const { formatMessage } = useIntl()
  const [{ latestVersion, jsBundleVersion }] = useAppUpdatePersistAtom()
  const { result } = usePromiseResult(() => backgroundApiProxy.serviceAppUpdate.fetchAppUpdateInfo(), [], {
    undefinedResultIfError: true,
  })
  const isUpToDate =
    !latestVersion || (latestVersion === version && (!jsBundleVersion || jsBundleVersion === bundleVersion))
  if (!result || !isUpToDate) return null
  return (
    <SizableText size="$bodyMd" color="$textSubdued">
      {formatMessage({ id: ETranslations.update_app_up_to_date })}
    </SizableText>
  )
}

/** Says which version this is. A press copies that, for those who ask for help; ten lead to developer mode. */
export function SocialButtonGroup() {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const isBesideTabs = useIsTabNavigator()
  const text = formatMessage(
    { id: ETranslations.settings_version_versionnum },
    { versionNum: `${version} ${buildNumber}` },
  )
  return (
    <YStack testID="setting-version" px="$5" py="$6" alignItems={isBesideTabs ? 'flex-start' : 'center'}>
      <SizableText
        role="button"
        size={isBesideTabs ? '$bodySm' : '$bodyMd'}
        color="$textSubdued"
        py="$3"
        onPress={() => handleOpenDevMode(() => copyText(`${text}-${bundleVersion}-${githubSHA}`))}
      >
        {text}
      </SizableText>
      {!isBesideTabs && <UpToDateNote />}
    </YStack>
  )
}
