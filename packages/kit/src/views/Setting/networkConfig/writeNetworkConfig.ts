/*
 * Turns networks with their tokens, and custom RPC URLs, into plain text with one value per line
 * and `--` between entries. Both writers share the separator, which begins with a line end of its
 * own.
 */
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { V4CustomRpcUrls, V4NetworkWithTokens } from '@shared/types/v4Migration'

const LINE_END = '\r\n'
/**
 * After a block whose last line already has its end, this gives an empty line and then `--`; after
 * an unended line, `--` follows directly.
 */
const BLOCK_END = `${LINE_END}--${LINE_END}`

/** Each line has an end, also the last one. */
export const writeNetworksAndTokens = (entries: readonly V4NetworkWithTokens[]): string =>
  entries
    .map(({ network, tokens }) =>
      [
        `Network: ${network.name}`,
        `RPC URL: ${network.rpcURL}`,
        `Chain ID: ${networkHelpers.getNetworkChainId({ networkId: network.id })}`,
        `Symbol: ${network.symbol}`,
        ...(network.explorerURL ? [`Blockchain Explore URL: ${network.explorerURL}`] : []),
        ...tokens.filter(({ address }) => address).map(({ address }) => `Token contract: ${address}`),
      ]
        .map((line) => line + LINE_END)
        .join(''),
    )
    .join(BLOCK_END)

/** The last line has no end. */
export const writeRpcUrls = (entries: readonly V4CustomRpcUrls[]): string =>
  entries.map(({ networkName, rpcUrls }) => networkName + LINE_END + rpcUrls.join(LINE_END)).join(BLOCK_END)
