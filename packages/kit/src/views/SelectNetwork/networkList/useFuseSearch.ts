/*
 * Keeps one search per networks array; a new array builds the search anew, even with equal
 * content.
 */
import { useMemo } from 'react'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { createNetworkSearch, type NetworkSearch } from './createNetworkSearch'

export const useFuseSearch = (networks: readonly ServerNetwork[]): NetworkSearch =>
  useMemo(() => createNetworkSearch(networks), [networks])
