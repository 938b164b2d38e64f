/*
 * Lists the trading settings as rows with a switch, followed by a row that leads to the invitee
 * rewards. The switches share one persisted atom: each row brings a pair of functions that
 * translate between its switch and the stored config, and Setting does the reading and writing.
 * Which switches appear depends on the perp tab config and on whether the user may choose the
 * page.
 */
import { useIntl } from 'react-intl'
import { EPerpUserType, usePerpsUserConfigPersistAtom, type PerpUserConfig } from '@background/states/atoms'
import { Switch, usePopoverContext } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useCanChoosePerpPage, usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'

type SettingProps = {
  title: ETranslations
  subtitle: ETranslations
  /**
   * Has to mirror change: once change(true) is merged in, this must give true, or the switch would
   * jump back.
   */
  isOn: (config: PerpUserConfig) => boolean
  /**
   * Gives just the fields to overwrite; Setting keeps the others. For order confirmation, on is
   * stored reversed: change(true) gives skipOrderConfirm false.
   */
  change: (isOn: boolean) => Partial<PerpUserConfig>
}

function Setting({ title, subtitle, isOn, change }: SettingProps) {
  const { formatMessage } = useIntl()
  // Written through an updater that spreads both levels, so neighbouring fields survive and the
  // change builds on the config the updater is handed, not on the one drawn here.
  const [{ perpUserConfig }, setConfig] = usePerpsUserConfigPersistAtom()
  const name = formatMessage({ id: title })
  return (
    <ListItem title={name} subtitle={formatMessage({ id: subtitle })}>
      <Switch
        size="small"
        aria-label={name}
        value={isOn(perpUserConfig)}
        onChange={(next) =>
          void setConfig((config) => ({
            ...config,
            perpUserConfig: { ...config.perpUserConfig, ...change(next) },
          }))
        }
      />
    </ListItem>
  )
}

function InviteeRewardsRow() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { closePopover } = usePopoverContext()
  const open = async () => {
    // The popover is closed before the modal is pushed, and the push waits for it. Without a
    // closePopover in the context the modal opens right away.
    await closePopover?.()
    navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.PerpsInviteeRewardModal })
  }
  return (
    <ListItem
      title={formatMessage({ id: ETranslations.referral_invitee_rewards })}
      subtitle={formatMessage({ id: ETranslations.referral_invitee_rewards_desc })}
      drillIn
      onPress={() => void open()}
    />
  )
}

/** What the user can choose about trading. */
export function PerpSettingsList() {
  const { perpTabShowWeb: isOnWeb = false } = usePerpTabConfig()
  const canChoosePage = useCanChoosePerpPage()
  return (
    <>
      {!isOnWeb && (
        <Setting
          title={ETranslations.perp_setting_confirm_orders}
          subtitle={ETranslations.perp_setting_confirm_orders_desc}
          isOn={({ skipOrderConfirm }) => !skipOrderConfirm}
          change={(isOn) => ({ skipOrderConfirm: !isOn })}
        />
      )}
      {canChoosePage && (
        <Setting
          title={ETranslations.perp_setting_exchange_page}
          subtitle={ETranslations.perp_setting_exchange_page_desc}
          isOn={({ currentUserType }) => currentUserType === EPerpUserType.PERP_WEB}
          change={(isOn) => ({ currentUserType: EPerpUserType[isOn ? 'PERP_WEB' : 'PERP_NATIVE'] })}
        />
      )}
      <InviteeRewardsRow />
    </>
  )
}
