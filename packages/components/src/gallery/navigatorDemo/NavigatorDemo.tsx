/*
 * Wires the demo pages into a root stack with two areas: main holds the tabs, modal holds the
 * modals that open over them. Each level is a config array handed to its navigator, and the pages
 * reach one another by the names declared here.
 */
import { RootModalNavigator } from '../../navigation/RootModalNavigator'
import { RootStackNavigator } from '../../navigation/RootStackNavigator'
import type {
  RootModalNavigatorConfig,
  RootStackNavigatorConfig,
  TabNavigatorConfig,
} from '../../navigation/routeConfigs'
import { TabStackNavigator } from '../../navigation/tabs/TabStackNavigator'
import { LockedPage, PaymentsPage, SendConfirmPage, SendPage, WalletPage } from './DemoPages'

/**
 * navigate takes these route names, so renaming one means changing the calls in DemoPages too.
 * PaymentsPage is registered twice, as Payments and as RewardsHome.
 */
const tabs: TabNavigatorConfig[] = [
  {
    name: 'Wallet',
    tabBarIcon: (focused) => (focused ? 'CreditCardSolid' : 'CreditCardOutline'),
    translationId: 'Wallet',
    freezeOnBlur: true,
    children: [
      { name: 'WalletHome', component: WalletPage, translationId: 'Wallet' },
      { name: 'Payments', component: PaymentsPage, translationId: 'Payments' },
    ],
  },
  {
    name: 'Rewards',
    tabBarIcon: (focused) => (focused ? 'GiftSolid' : 'GiftOutline'),
    translationId: 'Rewards',
    freezeOnBlur: true,
    children: [{ name: 'RewardsHome', component: PaymentsPage, translationId: 'Rewards' }],
  },
]

/**
 * LockedModal starts with disableClose on; LockedPage turns it off through setOptions.
 */
const modals: RootModalNavigatorConfig[] = [
  {
    name: 'SendModal',
    children: [
      { name: 'Send', component: SendPage, translationId: 'Send' },
      { name: 'SendConfirm', component: SendConfirmPage, translationId: 'Confirm' },
    ],
  },
  {
    name: 'LockedModal',
    children: [
      {
        name: 'Locked',
        component: LockedPage,
        translationId: 'Locked',
        allowDisableClose: true,
        disableClose: true,
      },
    ],
  },
]

/**
 * The root config takes a component and passes on no config for it, so these wrappers bind each
 * navigator to its own.
 */
const Tabs = () => <TabStackNavigator config={tabs} />
const Modals = () => <RootModalNavigator config={modals} />

const areas: RootStackNavigatorConfig[] = [
  { name: 'main', component: Tabs, initialRoute: true },
  { name: 'modal', component: Modals, type: 'modal' },
]

/** A small app: two tabs, and modals that open over them. */
export const NavigatorDemo = () => <RootStackNavigator config={areas} />
