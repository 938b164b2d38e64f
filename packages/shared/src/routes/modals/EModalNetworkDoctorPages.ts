/**
 * Names the network check's result page, which takes no parameters.
 */
export enum EModalNetworkDoctorPages {
  NetworkDoctorResult = 'NetworkDoctorResult',
}

export type ModalNetworkDoctorParamList = {
  [EModalNetworkDoctorPages.NetworkDoctorResult]: undefined
}
