/*
 * Puts together the developer settings as titled groups, from payments and servers to crashes. It
 * holds no state itself: simple on and off settings are rows that name their setting, and anything
 * that needs a dialog, a picker or a readout has its own component. The switch for developer mode
 * stands above the groups. Texts are plain English here, not translation keys as on the user's
 * pages.
 */
import { Section, type SectionProps } from '@kit/components/Section/Section'
import { DEV_ONLY_PASSWORD } from '@shared/constants/buildSettings'
import { showApiEndpointDialog } from '../../../components/ApiEndpointDialog/showApiEndpointDialog'
import { AddressBookDevSetting } from './AddressBookDevSetting'
import { AutoJumpSetting } from './AutoJumpSetting'
import { CrashDevSettings } from './CrashDevSettings'
import { DeveloperLinks } from './DeveloperLinks'
import { DeveloperModeSwitch } from './DeveloperModeSwitch'
import { DeviceToken } from './DeviceToken'
import { ImagePanel } from './ImagePanel'
import { NetInfo } from './NetInfo'
import { RegistrationID } from './RegistrationID'
import { SectionPressItem } from './SectionPressItem'
import { SentryCrashSettings } from './SentryCrashSettings'
import { showDangerZone } from './showDangerZone'
import { showStartupTimes } from './showStartupTimes'
import { SignMessageItem } from './SignMessageItem'
import { SwitchItem } from './SwitchItem'
import { UsbCommunicationSetting } from './UsbCommunicationSetting'

/**
 * Shared by the switches whose value is merely kept, so that a developer doesn't expect an effect.
 * Once code starts to read such a setting, its row needs a subtitle of its own.
 */
const unread = 'Stored only: nothing in this app reads it'

/**
 * Indents the group titles. The props are spread last, so a group that passes its own titleProps
 * replaces this padding instead of adding to it.
 */
const Group = (props: SectionProps) => <Section titleProps={{ px: '$5' }} {...props} />

/**
 * A row's name is what ties it to a setting, while title and subtitle are just text: rewording
 * them is harmless, but another name points the switch at another setting. Where a setting also
 * counts outside of developer mode, as with the two for the IP table, the subtitle says so,
 * because switching the mode off doesn't end its effect. The last group is rendered only in builds
 * that set DEV_ONLY_PASSWORD; in others the row for clearing the app's data is left out
 * altogether, not shown as disabled.
 */
export const BaseDevSettingsSection = () => (
  <>
    <DeveloperModeSwitch />

    <Group title="Payments and wallets">
      <SwitchItem
        name="alwaysSignOnlySendTx"
        title="Sign only"
        subtitle="Payments are signed and never sent"
      />
      <SwitchItem
        name="enableMockHighTxFee"
        title="Mock high fees"
        subtitle="Before a payment, every fee counts as too high"
      />
      <SwitchItem
        name="disableSolanaPriorityFee"
        title="No priority fee on Solana"
        subtitle="Payments may wait longer"
      />
      <SwitchItem
        name="allowAddSameHDWallet"
        title="Allow the same wallet twice"
        subtitle="A phrase that is there already makes a second wallet"
      />
      <SwitchItem name="strictSignatureAlert" title="Strict signature alerts" subtitle={unread} />
      <SignMessageItem />
      <AddressBookDevSetting />
    </Group>

    <Group title="Servers">
      <SwitchItem
        name="enableTestEndpoint"
        title="Test servers"
        subtitle="In a local start, this computer answers for both kinds of servers"
      />
      <SectionPressItem
        icon="GlobusOutline"
        title="API Endpoints"
        subtitle="Servers of your own in the place of ours"
        onPress={showApiEndpointDialog}
      />
      <SwitchItem name="disableIpTableInProd" title="No IP table" subtitle="Also outside of developer mode" />
      <SwitchItem
        name="forceIpTableStrict"
        title="IP table only"
        subtitle="Never by a server's name. Also outside of developer mode"
      />
      <SwitchItem
        name="showVudadTest"
        title="Cloud sync for all members"
        subtitle="Also for those to whom the server doesn't offer it"
      />
      <SwitchItem name="enableAnalyticsRequest" title="Send analytics" subtitle={unread} />
      <NetInfo />
    </Group>

    <Group title="Screens">
      <SwitchItem
        name="showDevOverlayWindow"
        title="Overlay window"
        subtitle="The page and the last failed request, over everything"
      />
      <SwitchItem
        name="showPerformanceMonitor"
        title="Performance monitor"
        subtitle="Frames per second and memory"
      />
      <SwitchItem
        name="showPerpsRenderStats"
        title="Count updates of perpetuals"
        subtitle="The performance monitor shows them"
      />
      <SwitchItem
        name="useLocalTradingViewUrl"
        title="Charts from a local server"
        subtitle="In place of the test server"
      />
      <SwitchItem name="webviewDebuggingEnabled" title="Debug web views" subtitle={unread} />
      <SwitchItem name="disableAllShortcuts" title="No shortcuts" subtitle={unread} />
      <AutoJumpSetting />
      <SectionPressItem icon="ClockTimeHistoryOutline" title="Startup Time" onPress={showStartupTimes} />
      <ImagePanel />
    </Group>

    <Group title="Pages">
      <DeveloperLinks />
    </Group>

    <Group title="Devices and notifications">
      <UsbCommunicationSetting />
      <DeviceToken />
      <RegistrationID />
    </Group>

    <Group title="Crashes">
      <CrashDevSettings />
      <SentryCrashSettings />
    </Group>

    {DEV_ONLY_PASSWORD && (
      <Group title="Danger zone">
        <SectionPressItem
          icon="DeleteOutline"
          title="Clear App Data"
          testID="clear-app-data"
          onPress={showDangerZone}
        />
      </Group>
    )}
  </>
)
