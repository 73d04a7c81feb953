/*
 * Resolves ManagementPages at call time, so both openers need an injection context.
 */
import { inject } from '@angular/core';
import { ManagementPages } from './management-pages';

export const openRequestsOfOthers = () => inject(ManagementPages).enterList();
export const openAssociateManagement = () => inject(ManagementPages).openHub();
