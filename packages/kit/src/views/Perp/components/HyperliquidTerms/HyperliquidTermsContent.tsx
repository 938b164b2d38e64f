/*
 * Shows the risks and terms of trading perpetuals, with links to the documents and one button to
 * accept. The points are put together once when the module loads. Accepting is left to the
 * caller's `onConfirm`, and the button shows that it is busy until that has settled. The whole
 * content can be held back for a while.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Icon, SizableText, useLasting, XStack, YStack, type IconName } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import {
  HYPERLIQUID_API_URL,
  PRIVACY_POLICY_URL,
  TERMS_OF_SERVICE_URL,
} from '@shared/constants/buildSettings'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

type HyperliquidTermsContentProps = {
  /**
   * The button stays busy as long as this promise is pending, so it should settle only when the
   * acceptance is dealt with.
   */
  onConfirm: () => Promise<void>
  /** In milliseconds. */
  renderDelay?: number
}

/**
 * Shown in this order. There are three points with an exchange URL in the build settings, and two
 * without.
 */
const points: readonly { icon: IconName; text: ETranslations }[] = [
  { icon: 'ErrorOutline', text: ETranslations.perp_terms_leverage },
  // Of a simulated exchange, its page says that it is one.
  ...(HYPERLIQUID_API_URL
    ? [{ icon: 'SwitchHorOutline', text: ETranslations.perp_terms_exchange } as const]
    : []),
  { icon: 'GlobusOutline', text: ETranslations.perp_terms_law },
]

/**
 * The keys are the names that HyperlinkText passes to `onAction`. They have to match those in the
 * translated agreement, in every language.
 */
const documents: Record<string, string> = { terms: TERMS_OF_SERVICE_URL, privacy: PRIVACY_POLICY_URL }

/** What trading perpetuals means. It can only be accepted. */
export function HyperliquidTermsContent({ onConfirm, renderDelay = 0 }: HyperliquidTermsContentProps) {
  const { formatMessage } = useIntl()
  const [isConfirming, setIsConfirming] = useState(false)
  const isDue = useLasting(true, renderDelay)
  // Stands after the hooks, which must run on each rendering. Without a delay the content is there
  // from the first rendering and doesn't wait for `isDue`.
  if (renderDelay > 0 && !isDue) return null

  const confirm = async () => {
    setIsConfirming(true)
    // The busy state ends after a failure as well, so the user can press again. The error itself
    // is passed on, not swallowed.
    await onConfirm().finally(() => setIsConfirming(false))
  }
  return (
    <YStack gap="$5">
      <SizableText role="heading" size="$headingXl">
        {formatMessage({ id: ETranslations.perp_terms_title })}
      </SizableText>
      <YStack gap="$4">
        {points.map(({ icon, text }) => (
          <XStack key={text} gap="$3">
            <Icon name={icon} size="$5" color="$iconSubdued" flexShrink={0} mt="$0.5" />
            <SizableText size="$bodyMd" flex={1}>
              {formatMessage({ id: text })}
            </SizableText>
          </XStack>
        ))}
      </YStack>
      <HyperlinkText
        size="$bodySm"
        color="$textSubdued"
        translationId={ETranslations.perp_terms_agreement}
        onAction={(name) => openUrlExternal(documents[name] ?? '')}
      />
      <Button variant="primary" size="large" loading={isConfirming} onPress={confirm}>
        {formatMessage({ id: ETranslations.perp_terms_accept })}
      </Button>
    </YStack>
  )
}
