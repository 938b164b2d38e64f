import {
  usePerpsActiveAccountAtom,
  usePerpsActiveAssetAtom,
  usePerpsNetworkStatusAtom,
} from '@background/states/atoms'

/** Of what the screens tell, and whether it is live: nobody may trade on prices that stand still. */
export function usePerpSession() {
  const [{ connected: isReady }] = usePerpsNetworkStatusAtom()
  const [{ coin: currentToken }] = usePerpsActiveAssetAtom()
  const [{ accountAddress: currentUser }] = usePerpsActiveAccountAtom()
  return { isReady, currentToken, currentUser }
}
