import { Layout } from '@components/gallery/Layout'
import { Toast, YStack } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { ETranslations } from '@shared/locale/ETranslations'

const tell = (action: string) => Toast.message({ title: action })

export default function HyperlinkTextGallery() {
  return (
    <Layout
      componentName="HyperlinkText"
      getFilePath={() => 'packages/kit/src/gallery/stories/HyperlinkText.tsx'}
      description="The message component for translated text display"
      suggestions={['Use for displaying translated text']}
      boundaryConditions={['Must provide valid translation key']}
      elements={[
        {
          title: 'Basic Usage',
          element: <HyperlinkText translationId={ETranslations.hardware_software_cannot_be_upgrade} />,
        },
        {
          title: 'Links',
          element: (
            <YStack gap="$4">
              <HyperlinkText
                translationId={ETranslations.terms_privacy}
                color="$textSubdued"
                onAction={tell}
              />
              <HyperlinkText translationId={ETranslations.terms_privacy} color="$textSubdued" />
            </YStack>
          ),
        },
        {
          title: 'Unknown text',
          element: <HyperlinkText defaultMessage="A message <b>of the server</b>, {as} it stands" />,
        },
      ]}
    />
  )
}
