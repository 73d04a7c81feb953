/** A label printer that has been connected before. */
export interface PrinterDevice {
  macAddress: string;
  name: string;
  /** Whether the printer was available at the last check. */
  status: boolean;
}

export interface PrinterAvailability {
  available: boolean;
  /** The printer's own status text, or why there is none. */
  status: string;
  paired: boolean;
  reachable: boolean;
  details: { isOnline: boolean; hasPaper: boolean; isReady: boolean; hasErrors: boolean };
}

/** Some printers join the words, as in "ReadyToPrint". One that is "already" doing something is not ready. */
const ONLINE = /\b(?!already)\w*(ready|online|connected)/i;
const NOT_ONLINE = /(not|un|dis)[\s_-]*(ready|online|connected)|already in use/i;
const NO_PAPER = /paper out|paper empty/i;
const ERRORS = /error|offline|head open|ribbon out/i;

/** Derives from a printer's status text whether it can print now. */
export function availabilityFrom(status: string): PrinterAvailability {
  const isOnline = ONLINE.test(status) && !NOT_ONLINE.test(status);
  const hasPaper = !NO_PAPER.test(status);
  const hasErrors = ERRORS.test(status);
  const isReady = isOnline && hasPaper && !hasErrors;
  const details = { isOnline, hasPaper, isReady, hasErrors };
  return { available: isReady, status, paired: true, reachable: true, details };
}

/** The status of a printer that does not answer. */
export function unavailable(reason: string): PrinterAvailability {
  return {
    available: false,
    status: `Error: ${reason}`,
    paired: false,
    reachable: false,
    details: { isOnline: false, hasPaper: false, isReady: false, hasErrors: true },
  };
}
