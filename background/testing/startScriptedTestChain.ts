import { vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import type { createScriptedChain } from '../../tests/support/createScriptedChain'
import { carryServerRequests } from './carryServerRequests'

/** The real wallet server before a chain of which nothing runs here. */
export async function startScriptedTestChain(chain: ReturnType<typeof createScriptedChain>) {
  const server = await chain.startServer()
  const carry = carryServerRequests(server)

  /** So many payments never arrive, or arrive without the app hearing of it. */
  const loseSending = ({ times, isArriving = false }: { times: number; isArriving?: boolean }) => {
    let left = times
    carry.mockImplementation(async ({ call, answer }) => {
      if (call !== 'send-transaction' || left === 0) return answer()
      left -= 1
      if (isArriving) await answer()
      throw new RequestError({ kind: 'network', message: 'The connection broke off' })
    })
  }
  const stop = async () => {
    vi.restoreAllMocks()
    await server.stop()
  }
  return { ...chain, carry, loseSending, stop }
}
