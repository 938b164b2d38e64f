/*
 * Renders the translated sentence about the terms and the privacy policy, and opens the pressed
 * one outside the app. Both links are worked out on render, before any press.
 */
import type { SizableTextProps } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The text comes from the translation, so children can't be given. The other props are spread last
 * and override the defaults, such as the size or the alignment.
 */
type TermsAndPrivacyProps = { contentContainerProps?: Omit<SizableTextProps, 'children'> }

/** What the user accepts by going on. */
export function TermsAndPrivacy({ contentContainerProps }: TermsAndPrivacyProps) {
  const terms = useHelpLink({ path: 'articles/11461297' })
  // Also the fallback: a pressed tag other than termsTag opens this link.
  const privacy = useHelpLink({ path: 'articles/11461298' })
  return (
    <HyperlinkText
      translationId={ETranslations.terms_privacy}
      size="$bodySm"
      color="$textSubdued"
      textAlign="center"
      $md={{ maxWidth: 320 }}
      alignSelf="center"
      onAction={(tag) => openUrlExternal(tag === 'termsTag' ? terms : privacy)}
      {...contentContainerProps}
    />
  )
}
