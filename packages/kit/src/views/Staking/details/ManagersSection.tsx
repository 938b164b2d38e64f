/*
 * Draws the managers in one wrapping line, each with an optional logo, a title and a description.
 * A dot goes before each entry but the first, and the named `Fragment` holds dot and entry
 * together because the short form can't take a key. An undefined or empty list draws nothing.
 */
import { Fragment } from 'react'
import { Image, Stack, XStack } from '@components/index'
import type { EarnManagers } from '@shared/types/earnDetails'
import { EarnText } from '../components/EarnText'

type ManagersSectionProps = {
  /**
   * Has to be passed but may be undefined, so a caller can hand over an optional field unchanged.
   */
  managers: EarnManagers | undefined
  /** Flush with what it stands in. */
  noPadding?: boolean
}

/** Who looks after the money. */
export const ManagersSection = ({ managers, noPadding = false }: ManagersSectionProps) =>
  managers &&
  managers.items.length > 0 && (
    <XStack alignItems="center" flexWrap="wrap" gap="$1.5" px={noPadding ? '$0' : '$5'}>
      {managers.items.map(({ logoURI, title, description }, at) => (
        <Fragment key={title.text}>
          {at > 0 && <Stack width={4} height={4} borderRadius="$full" bg="$iconSubdued" />}
          <XStack alignItems="center" gap="$1">
            {logoURI && <Image src={logoURI} size="$4" borderRadius="$1" />}
            <EarnText text={title} size="$bodySm" color="$textSubdued" />
            <EarnText text={description} size="$bodySm" />
          </XStack>
        </Fragment>
      ))}
    </XStack>
  )
