/*
 * Shows a search entry that opens the universal search as a modal, or nothing where the search has
 * no place. TabPageHeader uses it either inside its row or beneath it and passes the fitting width
 * or margins.
 */
import { useIntl } from 'react-intl'
import type { StackProps } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, ETabRoutes, EUniversalSearchPages } from '@shared/routes'
import { SearchEntry } from '../SearchEntry/SearchEntry'

type HeaderMDSearchProps = Omit<StackProps, 'children'> & {
  sceneName: EAccountSelectorSceneName
  tabRoute: ETabRoutes
}

const tabs = [ETabRoutes.Home, ETabRoutes.Market]

/** The way to the search for everything. It belongs to the user's own accounts, not to an address from a link. */
export function HeaderMDSearch({ sceneName, tabRoute, ...props }: HeaderMDSearchProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // Home with an ordinary scene shows the entry; Home with homeUrlAccount doesn't, nor does a tab
  // outside the list. The hooks stand above this return because React needs them called in the
  // same order on each render.
  if (!tabs.includes(tabRoute) || sceneName === EAccountSelectorSceneName.homeUrlAccount) return null
  const search = () =>
    navigation.pushModal(EModalRoutes.UniversalSearchModal, { screen: EUniversalSearchPages.UniversalSearch })
  return (
    <SearchEntry onPress={search} testID="universal-search-entry" {...props}>
      {formatMessage({ id: ETranslations.market_search_hint })}
    </SearchEntry>
  )
}
