/** An entry of a side menu: the key of its module, its label and its picture. */
interface SideMenuItem {
  title: string;
  translateText: string;
  /** The address of a picture, or a name of the icon library. */
  icon: string;
}

export interface SideMenu {
  id: string;
  /** Separates the user's organization and position. */
  separator: string;
  items: readonly SideMenuItem[];
}

const item = (title: string, translateText: string, picture: string): SideMenuItem => ({
  title,
  translateText,
  icon: `assets/svg/${picture}.svg`,
});

/** The classic tab bar has room for only one module, so this menu has all of them. */
export const CLASSIC_MENU: SideMenu = {
  id: 'sec-menu',
  separator: '/',
  items: [
    item('Home', 'home.home.Home', 'v20/Home'),
    item('Schedule', 'home.home.Schedule', 'v20/ESS'),
    item('TeamSchedule', 'home.home.TeamSchedule', 'v20/ESS'),
    item('Task', 'home.home.Task', 'v20/Food-Safety'),
    item('Reports', 'home.home.Reports', 'v20/Report'),
    item('Tickets', 'home.home.Tickets', 'v20/News'),
    item('TimeAttendance', 'supervisor.supervisor.TimeAttendance', 'v20/Unassign'),
    item('AssociateManagement', 'menu.AssociateManagement', 'v20/Quick-Links'),
    item('Journal', 'supervisor.supervisor.Journal', 'v20/Quick-Links'),
    item('Setting', 'updateInfo.info.Setting', 'v20/settings'),
    item('ContactUS', 'updateInfo.info.ContactUS', 'v15/Mail'),
    item('MessageFilter', 'updateInfo.info.MessageFilter', 'v20/Filter'),
  ],
};

/** The new home's footer leads to the modules, so this menu has only what concerns the user. */
export const PROFILE_MENU: SideMenu = {
  id: 'sollant30-profile-menu',
  separator: ' · ',
  items: [
    {
      title: 'PersonalContact',
      translateText: 'updateInfo.info.personalContact',
      icon: 'person-outline',
    },
    item('MessageFilter', 'updateInfo.info.MessageFilter', 'sollant30/scheduling/Frame'),
    item('ContactUS', 'sollant.profile.contactUs', 'v15/Mail'),
    item('Setting', 'sollant.profile.settings', 'v20/settings'),
  ],
};
