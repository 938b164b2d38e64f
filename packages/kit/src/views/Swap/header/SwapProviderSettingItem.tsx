import { ListItem } from '@kit/components/ListItem/ListItem'

/** Leads from the form's settings to others. */
export const SwapProviderSettingItem = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <ListItem mx={-12} title={title} drillIn onPress={onPress} />
)
