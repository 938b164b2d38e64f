import { EEarnProviderEnum } from '@shared/endpoints/serverEnums'
import type { EarnProviderDetail } from '@shared/types/earn'
import { drawSign } from '../../pictures'

export type ListedProvider = {
  detail: EarnProviderDetail
  /** As the protocol list tells them apart. */
  type: 'lending' | 'native'
}

/** Those of the test chains. */
const providers: readonly ListedProvider[] = [
  {
    detail: {
      code: 'test-lending',
      name: EEarnProviderEnum.TestLending,
      logoURI: drawSign({
        colour: '#2f6f6a',
        lines: 'M11 31h6l6 3h6l9-6M17 27h8a3 3 0 0 0 0-6M24 9a5 5 0 1 0 0 10 5 5 0 0 0 0-10',
      }),
    },
    type: 'lending',
  },
  {
    detail: {
      code: 'test-staking',
      name: EEarnProviderEnum.TestStaking,
      logoURI: drawSign({
        colour: '#5a4b91',
        lines: 'M12 17l12-6 12 6-12 6zM12 24l12 6 12-6M12 31l12 6 12-6',
      }),
    },
    type: 'native',
  },
]

/** Whoever writes a provider may do it in any case, and in links without spaces. */
const fold = (name: string) => name.replaceAll(/[\s_-]/g, '').toLowerCase()

export const findProvider = (name: unknown): ListedProvider | undefined =>
  typeof name === 'string' ? providers.find(({ detail }) => fold(detail.name) === fold(name)) : undefined
