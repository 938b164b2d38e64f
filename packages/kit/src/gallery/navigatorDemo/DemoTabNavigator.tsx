import { TabStackNavigator, type TabNavigatorConfig } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDemoDeveloperTabRoutes, EDemoHomeTabRoutes, EDemoTabRoutes } from '@shared/routes'
import { PaymentSearchPage } from './PaymentList'
import { DemoRootDeveloper } from './tabs/DemoRootDeveloper'
import { DemoRootDeveloperOptions } from './tabs/DemoRootDeveloperOptions'
import { DemoRootHome } from './tabs/DemoRootHome'
import { DemoRootHomeOptions } from './tabs/DemoRootHomeOptions'

const tabs: readonly TabNavigatorConfig<EDemoTabRoutes>[] = [
  {
    name: EDemoTabRoutes.Home,
    tabBarIcon: (isFocused) => (isFocused ? 'CreditCardSolid' : 'CreditCardOutline'),
    translationId: ETranslations.global_wallet,
    freezeOnBlur: true,
    children: [
      {
        name: EDemoHomeTabRoutes.DemoRootHome,
        component: DemoRootHome,
        translationId: ETranslations.global_homescreen,
      },
      {
        name: EDemoHomeTabRoutes.DemoRootHomeSearch,
        component: PaymentSearchPage,
        translationId: 'RootHomeSearch',
      },
      {
        name: EDemoHomeTabRoutes.DemoRootHomeOptions,
        component: DemoRootHomeOptions,
        translationId: 'RootHomeOptions',
      },
    ],
  },
  {
    name: EDemoTabRoutes.Developer,
    tabBarIcon: (isFocused) => (isFocused ? 'CodeBracketsSolid' : 'CodeBracketsOutline'),
    translationId: 'form__dev_mode',
    freezeOnBlur: true,
    children: [
      {
        name: EDemoDeveloperTabRoutes.DemoRootDeveloper,
        component: DemoRootDeveloper,
        translationId: 'Developer',
      },
      {
        name: EDemoDeveloperTabRoutes.DemoRootDeveloperOptions,
        component: DemoRootDeveloperOptions,
        translationId: 'RootDeveloperOptions',
      },
    ],
  },
]

export const DemoTabNavigator = () => <TabStackNavigator config={tabs} />
