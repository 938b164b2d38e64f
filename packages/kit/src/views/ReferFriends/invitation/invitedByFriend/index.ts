export { InvitedByFriendActions } from './InvitedByFriendActions'
export { InvitedByFriendContent } from './InvitedByFriendContent'
export { InvitedByFriendImage } from './InvitedByFriendImage'
