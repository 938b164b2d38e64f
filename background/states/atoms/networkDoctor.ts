import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export type NetworkDoctorProgress = {
  phase: string
  phaseIndex: number
  totalPhases: number
  percentage: number
  message: string
}

/** A running diagnosis of the network, or the last one. */
export const { target: networkDoctorStateAtom, use: useNetworkDoctorStateAtom } = globalAtom<{
  status: 'idle' | 'running' | 'completed' | 'failed'
  progress: NetworkDoctorProgress | null
  result: Record<string, unknown> | null
  error: { message: string } | null
}>({
  name: EAtomNames.networkDoctorStateAtom,
  initialValue: { status: 'idle', progress: null, result: null, error: null },
})
