/*
 * Shows the picture for invited users at InvitationPicture's default size.
 */
import { InvitationPicture } from '../InvitationPicture'
import invited from '../pictures/invited.svg'

export const InvitedByFriendImage = () => <InvitationPicture src={invited} />
