/*
 * Lets the user turn a swap provider on or off, as a whole and for single networks. ProviderFold
 * holds no state of its own: it works out the switches from the provider it is given and reports a
 * change as a new provider object through onChange. The parent must pass that object back in for
 * the switches to move.
 */
import { useIntl } from 'react-intl'
import { Accordion, listItemPressStyle, SizableText, Stack, Switch, XStack } from '@components/index'
import { FoldTrigger } from '@kit/components/FoldTrigger/FoldTrigger'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import { SwapProviderIcon } from './SwapProviderIcon'

type NetworkSwitchProps = {
  networkId: string
  networkName: string
  /**
   * The network's own setting, which can be true while the provider is off.
   */
  enable: boolean
  /** The provider is off, everywhere. */
  serviceDisable: boolean
  /**
   * Gets the state that is wanted, not the present one.
   */
  onNetworkSwitch: (networkId: string, enable: boolean) => void
}

/** Whether a provider is asked on one of its networks. */
export function NetworkSwitch({
  networkId,
  networkName,
  enable,
  serviceDisable,
  onNetworkSwitch,
}: NetworkSwitchProps) {
  // A network shows as off while its provider is off, but its own setting is kept and shows again
  // once the provider is back on.
  const isOn = enable && !serviceDisable
  return (
    <XStack
      role="switch"
      aria-label={networkName}
      aria-checked={isOn}
      alignItems="center"
      minHeight={36}
      maxWidth="100%"
      px="$3"
      borderRadius="$2"
      borderWidth={1}
      borderColor={isOn ? '$borderStrong' : '$borderSubdued'}
      bg={isOn ? '$bgSubdued' : '$bgApp'}
      hitSlop={{ top: 4, bottom: 4 }}
      {...(!serviceDisable && listItemPressStyle)}
      disabled={serviceDisable}
      onPress={() => onNetworkSwitch(networkId, !enable)}
    >
      <SizableText
        size={isOn ? '$bodyMdMedium' : '$bodyMd'}
        color={isOn ? '$text' : '$textSubdued'}
        numberOfLines={1}
        userSelect="none"
      >
        {networkName}
      </SizableText>
    </XStack>
  )
}

/** Whether a provider is asked at all. */
export const ProviderSwitch = ({
  name,
  enable,
  onSwitch,
}: {
  /**
   * Read out by screen readers; the switch itself shows no text.
   */
  name: string
  enable: boolean
  onSwitch: (enable: boolean) => void
}) => <Switch size="small" aria-label={name} value={enable} onChange={onSwitch} />

/**
 * A component of its own because useNetwork is a hook, which can't be called inside the map over a
 * varying number of networks. Until a name is found, the network's id is shown.
 */
const NamedNetworkSwitch = (props: Omit<NetworkSwitchProps, 'networkName'>) => (
  <NetworkSwitch {...props} networkName={useNetwork(props)?.name ?? props.networkId} />
)

/** A provider's switch, and beneath it those of its networks. */
export default function ProviderFold({
  provider,
  onChange,
}: {
  provider: SwapProviderManagerItem
  /**
   * Gets a full copy with the change applied, not just the changed field.
   */
  onChange: (provider: SwapProviderManagerItem) => void
}) {
  const { formatMessage } = useIntl()
  const { providerInfo, enable, supportNetworks, disableNetworks } = provider
  // disableNetworks lists the exceptions, so a supported network that isn't in it is on.
  const isOffOn = (id: string) => disableNetworks.some(({ networkId }) => networkId === id)
  const all = supportNetworks.length
  // Counted over the supported networks, so a disabled id that isn't among them changes nothing:
  // with three supported, one of them disabled and one unknown id disabled, on is 2.
  const on = supportNetworks.filter(({ networkId }) => !isOffOn(networkId)).length
  // The provider's own switch comes first: while it is off, the count of networks has no bearing.
  const describe = () => {
    if (!enable) return formatMessage({ id: ETranslations.swap_provider_manage_off })
    if (on === all) return formatMessage({ id: ETranslations.global_all_networks })
    return formatMessage({ id: ETranslations.swap_provider_manage_networks }, { on, all })
  }
  const switchNetwork = (networkId: string, isOn: boolean) => {
    // The network is taken out first in either case. Turning it on needs no more, and turning it
    // off adds it once, so it can't be listed twice.
    const others = disableNetworks.filter((network) => network.networkId !== networkId)
    // Builds new objects and leaves the provider prop unchanged.
    onChange({ ...provider, disableNetworks: isOn ? others : [...others, { networkId }] })
  }
  return (
    <Accordion.Item value={providerInfo.provider}>
      <XStack alignItems="center" gap="$2" ml="$2" mr="$5">
        <FoldTrigger
          avatar={
            <Stack $xs={{ display: 'none' }}>
              <SwapProviderIcon providerLogo={providerInfo.providerLogo} size="$10" borderRadius="$2" />
            </Stack>
          }
          title={providerInfo.providerName}
          subtitle={describe()}
        />
        <ProviderSwitch
          name={providerInfo.providerName}
          enable={enable}
          onSwitch={(isOn) => onChange({ ...provider, enable: isOn })}
        />
      </XStack>
      <Accordion.Content pb="$3">
        <XStack flexWrap="wrap" gap="$2" px="$5" py="$1">
          {supportNetworks.map(({ networkId }) => (
            <NamedNetworkSwitch
              key={networkId}
              networkId={networkId}
              enable={!isOffOn(networkId)}
              serviceDisable={!enable}
              onNetworkSwitch={switchNetwork}
            />
          ))}
        </XStack>
      </Accordion.Content>
    </Accordion.Item>
  )
}
