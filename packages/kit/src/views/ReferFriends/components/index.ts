export { BreadcrumbSection } from './BreadcrumbSection'
export { REFER_FRIENDS_PAGE_MAX_WIDTH } from './REFER_FRIENDS_PAGE_MAX_WIDTH'
export { ReferFriendsPage } from './ReferFriendsPage'
export { ReferFriendsPageContainer } from './ReferFriendsPageContainer'
