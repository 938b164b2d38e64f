import { useIntl } from 'react-intl'
import { focusRing, Icon, SizableText, XStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, EModalRoutes } from '@shared/routes'
import { HistoryIconButton } from '../components/HistoryIconButton'
import { TabCountButton } from '../modals/tabList/TabCountButton'

/** The way to any site, to those visited before, and to the open ones. */
export function BrowserHomeHeader() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const search = () =>
    navigation.pushModal(EModalRoutes.DiscoveryModal, { screen: EDiscoveryModalRoutes.SearchModal })
  return (
    <XStack
      alignSelf="center"
      width="100%"
      maxWidth={1000}
      alignItems="center"
      gap="$4"
      px="$5"
      pt="calc(8px + env(safe-area-inset-top))"
      pb="$2"
      testID="browser-home-header"
    >
      <XStack
        role="button"
        flex={1}
        minWidth={0}
        minHeight={44}
        alignItems="center"
        gap="$2"
        px="$4"
        borderRadius="$full"
        bg="$bgStrong"
        hoverStyle={{ bg: '$bgStrongActive' }}
        pressStyle={{ bg: '$bgStrongActive' }}
        focusVisibleStyle={focusRing}
        onPress={search}
        testID="browser-home-search"
      >
        <Icon name="SearchOutline" size="$5" color="$iconSubdued" />
        <SizableText size="$bodyLg" color="$textSubdued" numberOfLines={1} flex={1} userSelect="none">
          {formatMessage({ id: ETranslations.browser_search_or_address })}
        </SizableText>
      </XStack>
      <HistoryIconButton />
      <TabCountButton testID="browser-home-tabs" />
    </XStack>
  )
}
