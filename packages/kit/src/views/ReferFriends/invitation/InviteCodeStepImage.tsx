/*
 * Picks the introduction's picture by step and window width.
 */
import { useMedia } from '@components/index'
import { InvitationPicture } from './InvitationPicture'
import earnPhone from './pictures/earnPhone.svg'
import earnWide from './pictures/earnWide.svg'
import sharePhone from './pictures/sharePhone.svg'
import shareWide from './pictures/shareWide.svg'

const pictures: Record<number, { phone: string; wide: string } | undefined> = {
  1: { phone: sharePhone, wide: shareWide },
  2: { phone: earnPhone, wide: earnWide },
}

export function InviteCodeStepImage({ step }: { step: number }) {
  const { gtMd } = useMedia()
  const picture = pictures[step]
  // A step other than 1 or 2 has no entry and shows nothing.
  if (!picture) return null
  // A ratio of 2 makes the wide picture 320 high at its full width of 640.
  return gtMd ? (
    <InvitationPicture src={picture.wide} maxWidth={640} aspectRatio={2} />
  ) : (
    <InvitationPicture src={picture.phone} />
  )
}
