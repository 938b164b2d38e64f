/*
 * Stacks up to two notices for traders: a banner whose words come from the persisted common
 * config, and a warning while the tab config says that positions can only be closed. The two are
 * independent, so both, one or neither may appear.
 */
import { useIntl } from 'react-intl'
import { usePerpsCommonConfigPersistAtom } from '@background/states/atoms'
import { Alert, focusRing, Icon, SizableText, XStack } from '@components/index'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/** What the server has to say to everybody who trades here. */
function ServerNotice() {
  const [{ perpConfigCommon }] = usePerpsCommonConfigPersistAtom()
  // Without a banner config all three are undefined, and the check below then draws nothing.
  const { title, description, link } = perpConfigCommon.perpBannerConfig ?? {}
  // One of the two texts is enough, and the separator is written just between two. A link alone
  // shows nothing, as there would be no words to press.
  if (!title && !description) return null
  return (
    <XStack
      role={link ? 'link' : undefined}
      alignItems="center"
      gap="$2"
      px="$5"
      py="$1.5"
      minHeight={link ? 44 : undefined}
      bg="$bgSubdued"
      focusVisibleStyle={focusRing}
      onPress={link ? () => openUrlExternal(link) : undefined}
    >
      <Icon name="InfoCircleOutline" size="$4" color="$iconSubdued" flexShrink={0} />
      <SizableText size="$bodySm" color="$textSubdued" flex={1}>
        {[title, description].filter(Boolean).join(' · ')}
      </SizableText>
      {link && <Icon name="ChevronRightSmallOutline" size="$4" color="$iconSubdued" flexShrink={0} />}
    </XStack>
  )
}

/** What has to be known before trading. */
export function PerpTips() {
  const { formatMessage } = useIntl()
  // Counts as false while the config doesn't say, so the warning waits for a definite yes.
  const { isClosingOnly = false } = usePerpTabConfig()
  return (
    <>
      <ServerNotice />
      {isClosingOnly && (
        <Alert
          mx="$5"
          type="warning"
          icon="ErrorOutline"
          title={formatMessage({ id: ETranslations.perp_closing_only_title })}
          description={formatMessage({ id: ETranslations.perp_closing_only_desc })}
        />
      )}
    </>
  )
}
