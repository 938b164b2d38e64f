/*
 * Shows the tabs as a row of entries at the bottom and turns a press into a navigation action. The
 * bar reads the shown tab from the state, marks one entry as selected and gives each entry its
 * default action; `TabEntry` lets the tab's own options override that action and draws the item.
 */
import { StackActions } from '@react-navigation/native'
import { focusRing } from '../../button/buttonVariants'
import { useSharedPress } from '../../button/useSharedPress'
import { moveFocus } from '../../form/moveFocus'
import { XStack } from '../../primitives/stacks'
import { MobileTabItem } from './MobileTabItem'
import { useIsTabBarShown } from './tabBarState'
import type { TabBarProps, TabOptions } from './TabOptions'

type TabEntryProps = { name: string; options: TabOptions; isSelected: boolean; onPress: () => void }

/**
 * A component of its own because it calls a hook: the bar skips hidden tabs, so hooks called in
 * its loop could change in number.
 */
function TabEntry({ name, options, isSelected, onPress }: TabEntryProps) {
  // A tab with `tabbarOnPress` replaces the bar's action altogether; jumping and going back then
  // don't happen by themselves.
  const { tabBarIcon, tabBarLabel = name, tabbarOnPress = onPress, trackId, tabBarStyle } = options
  const press = useSharedPress({ onPress: () => tabbarOnPress(), trackID: trackId })
  return (
    <MobileTabItem
      role="tab"
      aria-selected={isSelected}
      testID={`tab-${name}`}
      icon={tabBarIcon?.(isSelected)}
      label={tabBarLabel}
      selected={isSelected}
      flex={1}
      minWidth={0}
      borderRadius="$2"
      pressStyle={{ opacity: 0.7 }}
      focusVisibleStyle={{ ...focusRing, outlineOffset: -2 }}
      {...tabBarStyle}
      {...press}
    />
  )
}

/** A press on the tab that is shown leads back to its first page. */
export function MobileBottomTabBar({ state, descriptors, navigation }: TabBarProps) {
  if (!useIsTabBarShown()) return null
  const shown = state.routes[state.index]
  // A tab may name another entry to be marked in its place. If "b" is shown with `tabBarEntry`
  // "a", the entry of "a" is the selected one.
  const { tabBarEntry = shown.name } = descriptors[shown.key].options
  return (
    <XStack
      role="tablist"
      justifyContent="center"
      bg="$bgApp"
      borderTopWidth={1}
      borderColor="$borderSubdued"
      pb="env(safe-area-inset-bottom)"
      onKeyDown={(event) => void moveFocus(event, '[role="tab"]')}
    >
      <XStack flex={1} maxWidth={560}>
        {state.routes.map((route) => {
          const { options } = descriptors[route.key]
          // Hidden tabs stay routes and can be shown; they just have no entry.
          if (options.hideOnTabBar) return null
          const isSelected = route.name === tabBarEntry
          const open = () => {
            if (!isSelected) return navigation.jumpTo(route.name)
            // A named first page comes before the check of depth below. With `pop` the inner stack
            // goes back to that page if it's open, instead of adding it again.
            if (options.firstPage)
              return navigation.navigate(route.name, { screen: options.firstPage, pop: true })
            // The inner state is missing until the tab's stack has been set up, and index 0 is
            // already the first page; both do nothing. At index 2, two pages are popped, and
            // `target` sends the action to this tab's stack alone.
            if (route.state?.index)
              navigation.dispatch({ ...StackActions.popToTop(), target: route.state.key })
            return undefined
          }
          return (
            <TabEntry
              key={route.key}
              name={route.name}
              options={options}
              isSelected={isSelected}
              onPress={open}
            />
          )
        })}
      </XStack>
    </XStack>
  )
}
