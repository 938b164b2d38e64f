import type { ApproveAgentRequest } from '@nktkas/hyperliquid/api/exchange'
import { ZeroAddress } from 'ethers'
import type { Agent, Perps } from './Perps'
import { Refusal } from './readMessage'

const day = 86_400_000
const usualLifetime = 90 * day
const longestLifetime = 180 * day
const mostNamed = 3

/** Those that may still trade. */
export const listAgents = ({ members, now }: Pick<Perps, 'members' | 'now'>, user: string): Agent[] =>
  [...members.agents.values()].filter((agent) => agent.user === user && agent.validUntil > now())

/** A new agent takes the place of the one with its name; the empty address only clears it. */
export function approveAgent(
  perps: Pick<Perps, 'members' | 'now' | 'engine'>,
  user: string,
  { agentAddress, agentName }: Pick<ApproveAgentRequest['action'], 'agentAddress' | 'agentName'>,
): void {
  const { members, engine, now } = perps
  const [, name = '', end] = /^(.*?)(?: valid_until (\d+))?$/.exec(agentName ?? '') ?? []
  const address = agentAddress.toLowerCase()
  const validUntil = end ? Number(end) : now() + usualLifetime
  const others = listAgents(perps, user).filter((agent) => agent.name !== name)
  if (address !== ZeroAddress) {
    // Whoever has been an agent once could have old orders of his sent again.
    if (members.nonces.has(address) || members.agents.has(address) || engine.accounts.has(address)) {
      throw new Refusal('Extra agent already used.')
    }
    if (validUntil <= now() || validUntil > now() + longestLifetime)
      throw new Refusal('Invalid agent expiry.')
    if (name && others.filter((agent) => agent.name).length >= mostNamed) {
      throw new Refusal('Too many extra agents.')
    }
  }
  for (const agent of members.agents.values()) {
    if (agent.user === user && agent.name === name)
      members.agents.set(agent.address, { ...agent, validUntil: 0 })
  }
  if (address !== ZeroAddress) members.agents.set(address, { address, user, name, validUntil })
}
