/*
 * Edits the developer setting for the page to open at launch: a switch, and below it a page picker
 * while the switch is on. Both go through one function that merges the change into the persisted
 * developer settings.
 */
import { useDevSettingsPersistAtom, type DevSettings } from '@background/states/atoms'
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETabRoutes } from '@shared/routes'
import { RowSelect } from './RowSelect'

type AutoNavigation = NonNullable<DevSettings['autoNavigation']>

const pages = [ETabRoutes.Home, ETabRoutes.Discovery, ETabRoutes.Earn, ETabRoutes.Swap, ETabRoutes.Market]
/**
 * The route names themselves serve as labels.
 */
const items = pages.map((value) => ({ label: value, value }))

/** Kept for builds whose start heeds it: this one opens where it always does. */
export function AutoJumpSetting() {
  const [{ settings }, setDevSettings] = useDevSettingsPersistAtom()
  // Without a stored value the row shows as on, with Discovery chosen. A stored object that lacks
  // a tab is shown as Home instead.
  const current = settings?.autoNavigation ?? { enabled: true, selectedTab: ETabRoutes.Discovery }
  const { enabled, selectedTab } = current
  // Fills in the shown values beside the changed one: with nothing stored, switching off saves
  // enabled as false together with the Discovery tab. The spreads keep the other developer
  // settings, which a plain replacement would drop.
  const change = (fields: Partial<AutoNavigation>) =>
    void setDevSettings((state) => ({
      ...state,
      settings: { ...state.settings, autoNavigation: { ...current, ...fields } },
    }))

  return (
    <>
      <ListItem
        icon="UfoOutline"
        title="Auto Jump on Launch"
        titleProps={{ color: '$textCritical' }}
        subtitle="Stored only: this app's start doesn't heed it"
        onPress={() => change({ enabled: !enabled })}
      >
        <Switch
          size="small"
          aria-label="Auto Jump on Launch"
          value={enabled}
          onChange={(isOn) => change({ enabled: isOn })}
        />
      </ListItem>
      {enabled && (
        <>
          <ListItem.Separator />
          <ListItem
            title="Jump to Page"
            titleProps={{ color: '$textCritical' }}
            subtitle="Choose which page to open when launching the app"
          >
            <RowSelect
              title="Select Page"
              items={items}
              value={selectedTab ?? ETabRoutes.Home}
              onChange={(tab) => change({ selectedTab: tab })}
            />
          </ListItem>
        </>
      )}
    </>
  )
}
