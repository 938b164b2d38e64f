import { useNavigationState } from '@react-navigation/native'
import { NavBackButton, NavCloseButton, Page, SizableText, XStack } from '@components/index'
import { LanguageButton } from '@kit/components/TabPageHeader/LanguageButton'

type OnboardingLayoutHeaderProps = {
  title?: string
  /** Leads to the page before, or out of the onboarding from its first page. */
  showBackButton?: boolean
  showLanguageSelector?: boolean
}

export function OnboardingLayoutHeader({
  title = '',
  showBackButton = true,
  showLanguageSelector = false,
}: OnboardingLayoutHeaderProps) {
  const isFirstPage = useNavigationState(({ index }) => index === 0)
  return (
    <XStack alignItems="center" gap="$3" minHeight={48} px="$5">
      <Page.Header title={title} headerShown={false} />
      {showBackButton && (isFirstPage ? <NavCloseButton /> : <NavBackButton />)}
      <SizableText
        role={title ? 'heading' : undefined}
        aria-level={1}
        flex={1}
        size="$headingLg"
        numberOfLines={2}
      >
        {title}
      </SizableText>
      {showLanguageSelector && <LanguageButton />}
    </XStack>
  )
}
