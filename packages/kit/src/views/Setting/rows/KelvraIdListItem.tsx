/*
 * Draws the row for the Kelvra ID, with the user's email beneath the title once logged in.
 */
import { useLoginKelvraId } from '@kit/hooks/useLoginKelvraId'
import { useVudadAuthV2 } from '@kit/views/Vudad/login/useVudadAuthV2'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function KelvraIdListItem(props: SettingsRowProps) {
  const { isLoggedIn, user } = useVudadAuthV2()
  const { loginKelvraId } = useLoginKelvraId()
  // The press makes the same login call whether or not someone is logged in; no branch here tells
  // the two apart.
  return (
    <TabSettingsListItem
      {...props}
      subtitle={isLoggedIn ? user.displayEmail : undefined}
      drillIn
      onPress={() => loginKelvraId({ toKelvraIdPageOnLoginSuccess: true })}
    />
  )
}
