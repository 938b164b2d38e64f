import { createLinks } from '../common/createLinks'
import { clickLink } from './clickLink'

/** Web pages get a tab of their own, which can't reach this one; mail and phone links start their program. */
export const createBrowserLinks = () =>
  createLinks({
    openOutside: (href) =>
      clickLink({ href, target: href.startsWith('http') ? '_blank' : '', rel: 'noopener noreferrer' }),
  })
