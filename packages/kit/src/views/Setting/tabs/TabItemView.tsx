/*
 * Translates a tab's navigator options into a desktop tab item, and marks the active one as the
 * current page for assistive technology.
 */
import { DesktopTabItem, type TabOptions } from '@components/index'

type TabItemViewProps = { isActive: boolean; onPress: () => void; options: TabOptions }

export const TabItemView = ({ isActive, onPress, options }: TabItemViewProps) => (
  <DesktopTabItem
    aria-current={isActive ? 'page' : undefined}
    selected={isActive}
    icon={options.tabBarIcon?.(isActive)}
    label={options.tabBarLabel}
    onPress={onPress}
  />
)
