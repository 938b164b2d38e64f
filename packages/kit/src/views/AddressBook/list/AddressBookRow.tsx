/*
 * Draws one recipient: a letter avatar with the network's logo on its corner, the name, the
 * shortened address and, where it applies, a shield. A press hands the whole item back, so the
 * opener of the list decides what happens next.
 */
import { useIntl } from 'react-intl'
import { Icon, Stack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { NameAvatar } from '@kit/components/LetterAvatar/NameAvatar'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import { useIsEnableTransferAllowList } from '@kit/hooks/addressBook/useIsEnableTransferAllowList'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FoundItem } from './buildSections'

/**
 * Both the least height of a row and the list's estimate for unmeasured rows, so a change of the
 * layout should keep the two in step.
 */
export const rowHeight = 60

export function AddressBookRow({ item, onPress }: { item: FoundItem; onPress: (item: FoundItem) => void }) {
  const { formatMessage } = useIntl()
  const isAllowListOn = useIsEnableTransferAllowList()
  // nameMatch marks the found part of the name, both ends included: "nn" in "Anna" gives [[1, 2]].
  // It is undefined without a search, or when just the address matched.
  const { name, address, networkId, network, isAllowListed, nameMatch } = item
  return (
    <ListItem
      role="button"
      minHeight={rowHeight}
      renderAvatar={
        <Stack>
          <NameAvatar name={name} size="$10" />
          <Stack position="absolute" right={-4} bottom={-2} p={2} borderRadius="$full" bg="$bgApp">
            <NetworkAvatarBase
              networkId={networkId}
              logoURI={network.logoURI}
              networkName={network.name}
              isCustomNetwork={network.isCustomNetwork}
              size="$4"
            />
          </Stack>
        </Stack>
      }
      title={name}
      titleMatch={nameMatch}
      titleProps={{ numberOfLines: 1 }}
      subtitle={<Address isShort address={address} networkId={networkId} />}
      onPress={() => onPress(item)}
    >
      {isAllowListOn && isAllowListed && (
        <Icon
          name="Shield2CheckOutline"
          size="$5"
          color="$iconSuccess"
          aria-label={formatMessage({ id: ETranslations.address_book_allowed_recipient })}
        />
      )}
    </ListItem>
  )
}
