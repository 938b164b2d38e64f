import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import type { CallContext } from './Call'
import { calls } from './calls/index'
import { createServedNetwork } from './createServedNetwork'
import { describeFailure } from './describeFailure'
import { parseSettings } from './parseSettings'
import defaultSettings from './settings.json'

export type WalletServerRequest = {
  method: string
  path: string
  query?: Record<string, string>
  headers?: Record<string, unknown>
  /** Parsed JSON. */
  body?: unknown
}

export type WalletServer = {
  /** Nothing for paths that belong to no family of servers. */
  handle: (request: WalletServerRequest) => Promise<{ status: number; body: ServerApiEnvelope } | undefined>
}

const families = new Set<string>(Object.values(EServiceEndpointEnum))

const isFamilyPath = (path: string) => {
  const [, family = ''] = /^\/([a-z]+)\/v\d+\//i.exec(path) ?? []
  return families.has(family)
}

const answers: Record<string, ((context: CallContext) => Promise<unknown>) | undefined> = calls

const findCall = ({ method, path }: WalletServerRequest) =>
  Object.entries(serverCalls).find(([, call]) => call.method === method && call.path === path)?.[0]

/** The servers' replies, read from the networks' nodes. It keeps no data of its own. */
export const createWalletServer = ({
  nodeUrl,
  settings = defaultSettings,
}: {
  /** Answers for the networks whose settings name no node. */
  nodeUrl?: string
  /** In the form of `settings.json`. */
  settings?: unknown
}): WalletServer => {
  const { networks, exchangeRates } = parseSettings(settings)
  const served = networks.map((network) =>
    createServedNetwork({ settings: network, defaultNodeUrl: nodeUrl }),
  )

  const reply = async (request: WalletServerRequest): Promise<ServerApiEnvelope> => {
    const { method, path, query, body } = request
    const name = findCall(request)
    const answer = name && answers[name]
    if (!answer) {
      const message = `The local wallet server has no answer to ${method} ${path}`
      return { code: 404, message, disableAutoToast: true, data: null }
    }
    const fields = typeof body === 'object' ? body : {}
    try {
      const data = await answer({ input: { ...query, ...fields }, networks: served, exchangeRates })
      return { code: 0, message: 'success', data }
    } catch (error) {
      // Reads come again by themselves; what the user sent must not fail in silence.
      return { ...describeFailure(error), disableAutoToast: name !== 'sendTransaction', data: null }
    }
  }

  return {
    handle: async (request) =>
      isFamilyPath(request.path) ? { status: 200, body: await reply(request) } : undefined,
  }
}
