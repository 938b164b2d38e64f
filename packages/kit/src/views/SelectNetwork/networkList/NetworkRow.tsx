/*
 * Draws one network as a list row of fixed height, with its avatar, its name and a check mark if
 * it is chosen. The all networks entry takes its title from the translations instead of its own
 * name. Where a search has hit the name, titleMatch passes the place on to the title.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { useMedia } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NetworkHit } from './createNetworkSearch'
import { CELL_HEIGHT } from './layout'

type NetworkRowProps = Omit<ListItemProps, 'title' | 'onPress'> & {
  network: NetworkHit
  isChosen?: boolean
  isUnavailable?: boolean
  onPress?: (network: NetworkHit) => unknown
  /** Behind the name. */
  children?: ReactNode
}

/**
 * The remaining props, children among them, are spread last, so a caller can replace what is set
 * here, for instance the opacity or the avatar.
 */
export function NetworkRow({ network, isChosen, isUnavailable, onPress, ...row }: NetworkRowProps) {
  const { formatMessage } = useIntl()
  const { xs } = useMedia()
  const { id, name, logoURI, isAllNetworks, isCustomNetwork, titleMatch } = network
  // Role and handler both depend on this, so a row that does nothing isn't announced as a button.
  const canPress = onPress && !isUnavailable
  return (
    <ListItem
      role={canPress ? 'button' : undefined}
      testID={`select-item-${id}`}
      height={CELL_HEIGHT}
      py={0}
      title={isAllNetworks ? formatMessage({ id: ETranslations.global_all_networks }) : name}
      titleMatch={titleMatch}
      // At 200% zoom one line would cut most names.
      titleProps={{ numberOfLines: xs ? 2 : 1 }}
      renderAvatar={
        <NetworkAvatarBase
          networkId={id}
          logoURI={logoURI}
          networkName={name}
          isCustomNetwork={isCustomNetwork}
          isAllNetworks={isAllNetworks}
          size="$8"
        />
      }
      opacity={isUnavailable ? 0.7 : undefined}
      aria-current={isChosen}
      checkMark={isChosen}
      onPress={canPress ? () => onPress(network) : undefined}
      {...row}
    />
  )
}
