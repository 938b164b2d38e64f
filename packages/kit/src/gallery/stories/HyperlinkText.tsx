import { Toast, YStack } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { ETranslations } from '@shared/locale/ETranslations'

export default function HyperlinkTextStory() {
  const tell = (action: string) => Toast.message({ title: action })
  return (
    <YStack gap="$4">
      <HyperlinkText translationId={ETranslations.terms_privacy} color="$textSubdued" onAction={tell} />
      <HyperlinkText translationId={ETranslations.terms_privacy} color="$textSubdued" />
      <HyperlinkText defaultMessage="A message <b>of the server</b>, {as} it stands" />
    </YStack>
  )
}
