/*
 * Fetches the networks of a list in one request and hands them down as a map by id, so that rows
 * don't each make a request.
 */
import { createContext, use, useMemo, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/**
 * The empty default lets a row without a container, or with an unknown network, get undefined
 * instead of an error.
 */
const NetworkContext = createContext<ReadonlyMap<string, ServerNetwork>>(new Map())

/** The networks of a list, looked up once for all of its rows. */
export function NetworkContainer({ networkIds, children }: { networkIds: string[]; children: ReactNode }) {
  // The ids are joined for the comparison, since a caller may pass a new array with the same
  // content on each render, which would otherwise start the request again.
  const { result: networks } = usePromiseResult<ServerNetwork[]>(
    async () => (await backgroundApiProxy.serviceNetwork.getNetworksByIds({ networkIds })).networks,
    [networkIds.join()],
    { initResult: [] },
  )
  const byId = useMemo(() => new Map(networks.map((network) => [network.id, network])), [networks])
  return <NetworkContext value={byId}>{children}</NetworkContext>
}

export const useGetNetwork = ({ networkId }: { networkId: string }): ServerNetwork | undefined =>
  use(NetworkContext).get(networkId)
