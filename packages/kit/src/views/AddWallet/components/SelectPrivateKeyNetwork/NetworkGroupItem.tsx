/*
 * Shows a group of networks as one radio option, named after its first network with a count of the
 * rest. The choice itself is kept by the parent.
 */
import { useIntl } from 'react-intl'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DetectedNetworks } from '@shared/routes'
import { NetworkAvatars } from './NetworkAvatars'

type NetworkGroupItemProps = Pick<DetectedNetworks[number], 'networks'> & {
  isChosen: boolean
  onPress: () => void
}

/** Networks that share their accounts. */
export function NetworkGroupItem({ networks, isChosen, onPress }: NetworkGroupItemProps) {
  const intl = useIntl()
  // The group must not be empty, as `first.name` is read below. Five networks give the first one's
  // name, a count of 4, and dots after three logos.
  const [first, ...others] = networks
  return (
    <ListItem
      role="radio"
      aria-checked={isChosen}
      mx={0}
      borderWidth="$px"
      borderColor={isChosen ? '$bgPrimary' : '$border'}
      renderAvatar={<NetworkAvatars networks={networks} showMore={networks.length > 3} />}
      title={first.name}
      subtitle={
        others.length > 0
          ? intl.formatMessage({ id: ETranslations.onboarding_network_others }, { count: others.length })
          : undefined
      }
      checkMark={isChosen}
      onPress={onPress}
    />
  )
}
