/*
 * Fills the page with a message when no network matches, in place of a list with nothing to
 * choose. Its only button pops the page, which leads back to where the text was entered, so that
 * the user can correct it there.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'

/** What the user entered is no key of any network. */
export function NoNetwork() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header />
      <Empty
        flex={1}
        icon="SearchOutline"
        title={intl.formatMessage({ id: ETranslations.onboarding_network_none })}
        description={intl.formatMessage({ id: ETranslations.onboarding_network_none_desc })}
        buttonProps={{
          children: intl.formatMessage({ id: ETranslations.global_back }),
          onPress: navigation.pop,
        }}
      />
    </OnboardingLayout>
  )
}
