import type { Routes } from '@angular/router';
import { homeRoutes } from '@app/pages/home/home.routes';
import { performRoutes } from '@app/pages/perform/perform.routes';
import { grindRoutes } from '@app/pages/production/grind/grind.routes';
import { productionRoutes } from '@app/pages/production/production.routes';
import { scheduleRoutes } from '@app/pages/schedule/schedule.routes';
import { sessionRoutes } from '@app/pages/session/session.routes';
import { taskRoutes } from '@app/pages/tasks/tasks.routes';

/** The pages of a logged-in user, one entry for each area. Downloaded after the login. */
export const areaRoutes: Routes = [
  ...grindRoutes,
  ...homeRoutes,
  ...performRoutes,
  ...productionRoutes,
  ...scheduleRoutes,
  ...sessionRoutes,
  ...taskRoutes,
];
