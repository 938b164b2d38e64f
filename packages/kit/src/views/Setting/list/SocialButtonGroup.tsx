import { useIntl } from 'react-intl'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { SizableText, useClipboard, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { handleOpenDevMode } from '../developerMode/handleOpenDevMode'
import { useIsTabNavigator } from '../tabs/useIsTabNavigator'

const { version, buildNumber, bundleVersion, githubSHA } = platformEnv

/** Says which version this is. A press copies that, for those who ask for help; ten lead to developer mode. */
export function SocialButtonGroup() {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const isBesideTabs = useIsTabNavigator()
  const [{ latestVersion, jsBundleVersion }] = useAppUpdatePersistAtom()
  const isUpToDate =
    !latestVersion || (latestVersion === version && (!jsBundleVersion || jsBundleVersion === bundleVersion))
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
      {isUpToDate && !isBesideTabs && (
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({ id: ETranslations.update_app_up_to_date })}
        </SizableText>
      )}
    </YStack>
  )
}
