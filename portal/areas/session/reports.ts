import type { PipeErrorReport } from '@app/domain/session/operations';
import type { AppReviewLog, ErrorReport } from '@app/domain/session/login';

/** What devices have reported about themselves, oldest first. */
export const errorReports = (): (ErrorReport | PipeErrorReport)[] => [];

export const appReviews = (): AppReviewLog[] => [];
