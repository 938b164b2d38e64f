import type { NetworkDoctorProgress, NetworkDoctorReport } from '@shared/types/networkDoctor'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** A running diagnosis of the network, or the last one. */
export const { target: networkDoctorStateAtom, use: useNetworkDoctorStateAtom } = globalAtom<{
  /** "completed" and "failed" until the user has seen it or the network works again. */
  status: 'idle' | 'running' | 'completed' | 'failed'
  progress: NetworkDoctorProgress | null
  result: NetworkDoctorReport | null
  error: { message: string } | null
}>({
  name: EAtomNames.networkDoctorStateAtom,
  initialValue: { status: 'idle', progress: null, result: null, error: null },
})
