/*
 * One switch that decides whether sites follow the account chosen in the wallet. The switch reads
 * the persisted settings and writes through the background service, with no copy of the value in
 * between.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { Page, Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { EAlignPrimaryAccountMode } from '@shared/enums/alignPrimaryAccountMode'
import { ETranslations } from '@shared/locale/ETranslations'

const { AlwaysUsePrimaryAccount, Independent } = EAlignPrimaryAccountMode

/**
 * Translates the switch into one of two modes. Nothing is set here directly, so the switch moves
 * once the persisted setting has changed.
 */
const change = (isOn: boolean) =>
  void backgroundApiProxy.serviceSetting.setAlignPrimaryAccountMode(
    isOn ? AlwaysUsePrimaryAccount : Independent,
  )

export default function AlignPrimaryAccount() {
  const { formatMessage } = useIntl()
  // Any mode other than `AlwaysUsePrimaryAccount` shows as off.
  const [{ alignPrimaryAccountMode }] = useSettingsPersistAtom()
  const title = formatMessage({ id: ETranslations.settings_sites_follow_account })
  return (
    <Page scrollEnabled>
      <Page.Header title={title} />
      <Page.Body>
        <ListItem
          title={title}
          subtitle={formatMessage({ id: ETranslations.settings_sites_follow_account_desc })}
        >
          <Switch
            size="small"
            aria-label={title}
            value={alignPrimaryAccountMode === AlwaysUsePrimaryAccount}
            onChange={change}
          />
        </ListItem>
      </Page.Body>
    </Page>
  )
}
