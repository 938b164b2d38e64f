/*
 * Fills a site's place with a warning that names the host and those who reported it, and offers
 * three ways on. Closing the tab is the large primary button; going on and ending the warnings are
 * underlined texts beneath it. Nothing is decided or remembered here: each way calls a function
 * from the props, and the warning stays until the caller stops rendering it.
 */
import { useIntl } from 'react-intl'
import { Button, Icon, ScrollView, SizableText, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'
import { listReporters } from './describeHostSecurity'

type SiteRiskWarningProps = {
  host: string
  /**
   * Used for the names of the reporters only. The level isn't checked here and the title is the
   * same for each level, so the caller decides which sites deserve this.
   */
  hostSecurity: HostSecurity
  onCloseTab: () => void
  /**
   * Lets the user through to the site; what it changes, and for how long, is up to the caller.
   */
  onContinue: () => void
  /** The site isn't warned of any more. */
  onTrust: () => void
}

/** Covers a site that is known to be dangerous, until the user insists. */
export function SiteRiskWarning(props: SiteRiskWarningProps) {
  const { host, hostSecurity, onCloseTab, onContinue, onTrust } = props
  const { formatMessage } = useIntl()
  // Sources count only if their own level equals the overall one: for High, with A at High and B
  // at Medium, this gives "A". If none agrees the string is empty and the whole line is left out,
  // or its introduction would stand there without a name.
  const reporters = listReporters(hostSecurity)
  // With flexGrow the content is at least as tall as the view, which centres a short warning; a
  // longer one scrolls, so the buttons at its end stay within reach.
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1 }}>
      <YStack
        role="alert"
        flex={1}
        alignItems="center"
        justifyContent="center"
        gap="$6"
        px="$5"
        py="$8"
        testID="site-risk-warning"
      >
        <Stack p="$4" borderRadius="$full" bg="$bgCritical">
          <Icon name="ErrorSolid" size="$10" color="$iconCritical" />
        </Stack>
        <YStack alignItems="center" gap="$2" maxWidth={360}>
          <SizableText role="heading" size="$headingXl" textAlign="center">
            {formatMessage({ id: ETranslations.explore_malicious_dapp })}
          </SizableText>
          <SizableText size="$bodyLgMedium" textAlign="center">
            {host}
          </SizableText>
          <SizableText size="$bodyLg" textAlign="center" textWrap="balance" color="$textSubdued">
            {formatMessage({ id: ETranslations.explore_malicious_dapp_warning_description })}
          </SizableText>
          {reporters && (
            <SizableText size="$bodyMd" textAlign="center" color="$textSubdued">
              {`${formatMessage({ id: ETranslations.explore_malicious_dapp_warning_sourceMessage })} ${reporters}`}
            </SizableText>
          )}
        </YStack>
        <Button
          variant="primary"
          size="large"
          width="100%"
          maxWidth={360}
          onPress={onCloseTab}
          testID="site-risk-close-tab"
        >
          {formatMessage({ id: ETranslations.explore_close_tab })}
        </Button>
        <YStack alignItems="center" gap="$1" maxWidth={360}>
          <SizableText size="$bodyMd" textAlign="center" textWrap="balance" color="$textSubdued">
            {formatMessage({ id: ETranslations.explore_malicious_dapp_warning_continueMessage })}
          </SizableText>
          <RiskyWay id={ETranslations.explore_malicious_dapp_warning_continueLink} onPress={onContinue} />
          <RiskyWay id={ETranslations.explore_malicious_dapp_warning_addToWhiteListLink} onPress={onTrust} />
        </YStack>
      </YStack>
    </ScrollView>
  )
}

/**
 * Defined after its use, which works because it is read only when the warning renders. The message
 * id is also the test ID, which tells the two links apart. The role is needed as a plain text
 * isn't announced as something to press.
 */
const RiskyWay = ({ id, onPress }: { id: ETranslations; onPress: () => void }) => (
  <SizableText
    role="button"
    size="$bodyMd"
    py="$3"
    textAlign="center"
    textDecorationLine="underline"
    color="$textCritical"
    onPress={onPress}
    testID={id}
  >
    {useIntl().formatMessage({ id })}
  </SizableText>
)
