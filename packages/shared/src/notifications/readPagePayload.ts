import { isPlainObject } from '@shared/helpers/isPlainObject'
import {
  EModalAssetDetailRoutes,
  EModalNotificationsRoutes,
  EModalRoutes,
  ERootRoutes,
  ETabRoutes,
} from '@shared/routes'
import type { NotificationPagePayload } from './navigateToNotificationDetailByLocalParams'

/**
 * The pages that a message may open, each with the texts that it takes. All of them only show something: whoever could
 * send messages could otherwise lay a prepared payment before the user.
 */
const pages: { path: readonly string[]; texts?: readonly string[] }[] = [
  { path: [ERootRoutes.Main, ETabRoutes.Home] },
  { path: [ERootRoutes.Modal, EModalRoutes.NotificationsModal, EModalNotificationsRoutes.NotificationList] },
  {
    path: [ERootRoutes.Modal, EModalRoutes.MainModal, EModalAssetDetailRoutes.HistoryDetails],
    texts: ['networkId', 'accountId', 'transactionHash'],
  },
]

/** The route names, from the outermost on, and the parameters of the last one. */
const readPath = (payload: unknown): { path: string[]; params: Record<string, unknown> } => {
  if (!isPlainObject(payload)) return { path: [], params: {} }
  const { screen, params } = payload
  if (typeof screen !== 'string') return { path: [], params: payload }
  const inner = readPath(params)
  return { path: [screen, ...inner.path], params: inner.params }
}

/** Nothing for a page that no message may open. */
export const readPagePayload = (payload: unknown): NotificationPagePayload | undefined => {
  const { path, params } = readPath(payload)
  const page = pages.find((known) => known.path.join() === path.join())
  if (!page) return undefined
  const { texts = [] } = page
  if (!texts.every((name) => typeof params[name] === 'string')) return undefined
  const taken = Object.fromEntries(texts.map((name) => [name, params[name]]))
  const [screen = '', ...rest] = path
  const inner = rest.reduceRight<Record<string, unknown>>(
    (held, name) => ({ screen: name, params: held }),
    taken,
  )
  return { screen, params: inner }
}
